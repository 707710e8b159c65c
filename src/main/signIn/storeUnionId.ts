import { askShell } from '@/smallModules/nativeHelper'

export const key = 'wechatToBind'

/**
 * Stores the WeChat account with which somebody has just signed in on this phone, so that the other web views
 * of the sign-in can read it. Call this without an id after the sign-in is complete, because then there is no
 * account left to connect.
 */
export const storeUnionId = (unionid = '') => askShell('setStorage', { key, value: { unionid } })
