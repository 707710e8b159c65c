import { askShell } from '@/smallModules/nativeHelper'

export const key = 'wechatToBind'

/**
 * Stores the id of the WeChat account with which somebody has just signed in on this phone. The next sign-in
 * pages need the id, but run in other web views.
 * When the sign-in is complete, call this function without an id to delete the stored id.
 */
export const storeOrClearUnionId = (unionid = ''): Promise<unknown> =>
  askShell('setStorage', { key, value: { unionid } })
