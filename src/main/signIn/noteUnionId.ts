import { askShell } from '@/smallModules/nativeHelper'

export const key = 'wechatToBind'

/**
 * Remembers, across web views, the WeChat account with which somebody has just signed in on this phone. Once they
 * are signed in, there is none left to bind.
 */
export const noteUnionId = (unionid = '') => askShell('setStorage', { key, value: { unionid } })
