import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { registryClient } from '@/smallModules/clients'
import { useModuleStore } from '@/smallModules/store'
import type * as Records from './records'

const post = <Data = LoginInfo | null>(path: string, body?: object) =>
  registryClient.post<Data, Records.SignInAttach | null>(path, body)

export function postWithDevice<Data = LoginInfo | null>(path: string, body?: object) {
  const { deviceId, deviceName, appKey } = useModuleStore()
  return post<Data>(path, { ...body, deviceId, deviceName, appKey })
}

export const registryLogin = (request: Records.LoginRequest) => post('/registry/login', request)
/** Confirms on the phone that the user wants to sign in on a computer. */
export const confirmMobile = (request: Records.ScanLoginConfirm) =>
  post<null>('/registry/mobile/confirm', request)

export const mobileLoginSendValidateCode = (mobile: string) =>
  postWithDevice<null>(address`/registry/mobileLogin/sendMobileValidateCode/${mobile}`)
export const mobileLogin = (request: Records.SmsLoginRequest) =>
  postWithDevice('/registry/mobileLogin/login', request)
export const completeInformation = (request: Records.CompleteInformationRequest) =>
  postWithDevice('/registry/auth/mobileLogin/completeInformation', request)

export const wechatLogin = (request: Records.ThirdLoginRequest) =>
  postWithDevice<Records.WechatLoginResponse | null>('/registry/wechat/login', request)
export const wechatSendMobileValidateCode = (mobile: string) =>
  post<null>(address`/registry/wechat/sendMobileValidateCode/${mobile}`)
export const wechatMobileBindNextStep = (request: Records.MobileBindRequest) =>
  postWithDevice('/registry/wechat/mobileBindNextStep', request)
export const wechatLoginAndBindUser = ({ unionid }: { unionid: string }) =>
  post(address`/registry/auth/wechat/loginAndBindUser/${unionid}`)
