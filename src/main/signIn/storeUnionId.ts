import { askShell } from '@/smallModules/nativeHelper'

export const key = 'wechatToBind'

/**
 * Stores the WeChat account with which somebody has just signed in on this phone. The other web views of the
 * sign-in read it. After the sign-in is complete, call this function without an id to delete the stored
 * account, because it no longer has to be connected.
 */
export const storeUnionId = (unionid = '') => askShell('setStorage', { key, value: { unionid } })
