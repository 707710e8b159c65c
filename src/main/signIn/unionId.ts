import { toastFailure } from '@/common/ui/toast'

/** Whether there is a WeChat account to bind; if not, the user is told. "noUniId" is a way of saying none. */
export function checkUnionId(unionid: string | undefined): boolean {
  const isKnown = Boolean(unionid) && unionid !== 'noUniId'
  if (!isKnown) toastFailure('未获取到微信账号信息，请重新使用微信登录')
  return isKnown
}
