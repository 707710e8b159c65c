import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { registryClient } from '@/smallModules/clients'
import { useModuleStore } from '@/smallModules/store'
import type * as Records from './records'

const send = <Data = LoginInfo | null>(path: string, body?: object) =>
  registryClient.change<Data, Records.SignInAttach | null>(path, body, { again: 'same' })

export function sendWithDevice<Data = LoginInfo | null>(path: string, body?: object) {
  const { deviceId, deviceName, appKey } = useModuleStore()
  return send<Data>(path, { ...body, deviceId, deviceName, appKey })
}

export const registryLogin = (request: Records.LoginRequest) => send('/registry/login', request)
/** Confirms on the phone that the user wants to sign in on a computer. */
export const confirmMobile = (request: Records.ScanLoginConfirm) =>
  send<null>('/registry/mobile/confirm', request)

export const mobileLoginSendValidateCode = (mobile: string) =>
  sendWithDevice<null>(address`/registry/mobileLogin/sendMobileValidateCode/${mobile}`)
export const mobileLogin = (request: Records.SmsLoginRequest) =>
  sendWithDevice('/registry/mobileLogin/login', request)
export const completeInformation = (request: Records.CompleteInformationRequest) =>
  sendWithDevice('/registry/auth/mobileLogin/completeInformation', request)

export const wechatLogin = (request: Records.ThirdLoginRequest) =>
  sendWithDevice<Records.WechatLoginResponse | null>('/registry/wechat/login', request)
export const wechatSendMobileValidateCode = (mobile: string) =>
  send<null>(address`/registry/wechat/sendMobileValidateCode/${mobile}`)
export const wechatMobileBindNextStep = (request: Records.MobileBindRequest) =>
  sendWithDevice('/registry/wechat/mobileBindNextStep', request)
export const wechatLoginAndBindUser = ({ unionid }: { unionid: string }) =>
  send(address`/registry/auth/wechat/loginAndBindUser/${unionid}`)
