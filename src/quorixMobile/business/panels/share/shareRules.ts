import type { ShareRecord } from '@/quorixMobile/foundation/types/recordLog'

export const CONTENT_SHARE = '1'
export const FUNCTION_SHARE = '2'
export const CHILD_MENU_SHARE = '3'

export const NO_RECEIVERS = '请选择发送范围！'

export function shareTypeName(shareType: string | undefined): string {
  if (shareType === CONTENT_SHARE) return '内容分享'
  return shareType === FUNCTION_SHARE ? '功能分享' : '子业务分享'
}

/**
 * Returns the types of shares that the user can choose. A type is only offered if there is something to
 * share.
 */
export const offeredShareTypes = (menuId: string | undefined, childMenus: readonly unknown[]): string[] => [
  CONTENT_SHARE,
  ...(menuId ? [FUNCTION_SHARE] : []),
  ...(childMenus.length ? [CHILD_MENU_SHARE] : []),
]

/** Returns the message about the first missing input, or undefined if the share is complete. */
export function missingInputMessage({ shareDesc, partyList, shareType, subMenuId }: ShareRecord) {
  if (!shareDesc) return '请输入发送说明！'
  if (!partyList.length) return NO_RECEIVERS
  return shareType === CHILD_MENU_SHARE && !subMenuId ? '请选择业务单元！' : undefined
}
