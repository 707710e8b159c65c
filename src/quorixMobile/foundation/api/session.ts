// The requests that `useAppStore` sends, for example to sign in or to load the signed-in user.
import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { businessRequest, registryRequest } from '../http/clients'

export interface WechatSignature {
  wxOpenAppId: string
  appId: string
  timestamp: number
  nonceStr: string
  signature: string
}

/** Signs the user in. Returns the token. */
export const login = (username: string, password: string) =>
  businessRequest.change<string>(
    '/basic/login',
    { username, password, userType: 'Personal' },
    { again: 'same' },
  )

export const logout = () => businessRequest.change('/user/logout', undefined, { again: 'same' })

export const getMemberInfo = () => businessRequest.get<LoginInfo>('/basic/auth/user/getMemberInfo')

/** Returns the signed-in user, with the gateways of the user's unit. */
export const getMyDomain = () => registryRequest.load<LoginInfo>('/registry/auth/registry/getMyDomain')

export const getIdentityLoginMeta = (identityId: string) =>
  registryRequest.load<LoginInfo>(address`/registry/unauth/registry/getIdentityLoginMeta/${identityId}`)

export const getWechatPublicJs = (url: string, appKey: string) =>
  registryRequest.load<WechatSignature>('/registry/unauth/getWechatPublicJs', { url, appKey })
