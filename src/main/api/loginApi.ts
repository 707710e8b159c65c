import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { registryClient } from '@/smallModules/clients'
import { useModuleStore } from '@/smallModules/store'
import type * as Records from './records'

/**
 * For requests whose response `handleSignInResponse` handles. There, a rejection is a normal result: its status says,
 * for example, that the user must type a captcha. The promise then resolves.
 */
export const RESOLVES_IF_REJECTED = true

export const send = <Data = LoginInfo | null>(path: string, body?: object, errorNext?: boolean) =>
  registryClient.change<Data, Records.SignInAttach | null>(path, body, { again: 'same', errorNext })

export function sendWithDevice<Data = LoginInfo | null>(path: string, body?: object, errorNext?: boolean) {
  const { deviceId, deviceName, appKey } = useModuleStore()
  return send<Data>(path, { ...body, deviceId, deviceName, appKey }, errorNext)
}

export const registryLogin = (request: Records.LoginRequest) =>
  send('/registry/login', request, RESOLVES_IF_REJECTED)
/** Confirms on the phone that the user wants to sign in on a computer. */
export const confirmMobile = (request: Records.ScanLoginConfirm) =>
  send<null>('/registry/mobile/confirm', request)

export const wechatLogin = (request: Records.ThirdLoginRequest) =>
  sendWithDevice<Records.WechatLoginResponse | null>('/registry/wechat/login', request, RESOLVES_IF_REJECTED)
export const wechatLoginAndBindUser = ({ unionid }: { unionid: string }) =>
  send(address`/registry/auth/wechat/loginAndBindUser/${unionid}`, undefined, RESOLVES_IF_REJECTED)
