import { address } from '@/common/http/address'
import type { LoginInfo } from '@/common/types/user'
import { registryClient } from '@/smallModules/clients'
import { useModuleStore } from '@/smallModules/store'
import type * as Records from './records'

const post = <Data = LoginInfo | null>(path: string, body?: object) =>
  registryClient.post<Data, Records.SignInAttach | null>(path, body)

function postWithDevice<Data = LoginInfo | null>(path: string, body?: object) {
  const { deviceId, deviceName, appKey } = useModuleStore()
  return post<Data>(path, { ...body, deviceId, deviceName, appKey })
}

export const registryLogin = (request: Records.LoginRequest) => post('/registry/login', request)
export const confirmMobile = (request: Records.ScanLoginConfirm) =>
  post<null>('/registry/mobile/confirm', request)

export const mobileLoginSendValidateCode = (mobile: string) =>
  postWithDevice<null>(address`/registry/mobileLogin/sendMobileValidateCode/${mobile}`)
export const mobileLogin = (request: Records.SmsLoginRequest) =>
  postWithDevice('/registry/mobileLogin/login', request)
export const completeInformation = (request: Records.CompleteInformationRequest) =>
  postWithDevice('/registry/auth/mobileLogin/completeInformation', request)

export const deviceSendMobileValidateCode = ({ userId }: Records.UntrustedDeviceAttach) =>
  postWithDevice<null>(address`/registry/nonCreditDevice/sendMobileValidateCode/${userId}`)
export const deviceSendEmailValidateCode = ({ userId }: Records.UntrustedDeviceAttach) =>
  postWithDevice<null>(address`/registry/nonCreditDevice/sendEmailValidateCode/${userId}`)
export const deviceMobileValidateCodeVerify = (request: Records.DeviceVerifyRequest) =>
  postWithDevice('/registry/nonCreditDevice/mobileValidateCodeVerify', request)
export const deviceEmailValidateCodeVerify = (request: Records.DeviceVerifyRequest) =>
  postWithDevice('/registry/nonCreditDevice/emailValidateCodeVerify', request)

export const forgotPwdSendMobileValidateCode = (mobile: string) =>
  postWithDevice<null>(address`/registry/forgotPwd/sendMobileValidateCode/${mobile}`)
export const forgotPwdSendEmailValidateCode = (email: string) =>
  postWithDevice<null>(address`/registry/forgotPwd/sendEmailValidateCode/${email}`)
/** Both verifications answer the account's user id. */
export const forgotPwdMobileValidateCodeVerify = (request: Records.RecoveryVerifyRequest) =>
  postWithDevice<string>('/registry/forgotPwd/mobileValidateCodeVerify', request)
export const forgotPwdValidateCodeVerify = (request: Records.RecoveryVerifyRequest) =>
  postWithDevice<string>('/registry/forgotPwd/validateCodeVerify', request)
export const modifyPwdAndLoginByMobile = (request: Records.PasswordResetRequest) =>
  postWithDevice<null>('/registry/forgotPwd/modifyPwdAndLoginByMobile', request)
export const modifyPwdAndLoginByEmail = (request: Records.PasswordResetRequest) =>
  postWithDevice<null>('/registry/forgotPwd/modifyPwdAndLoginByEmail', request)

export const wechatLogin = (request: Records.ThirdLoginRequest) =>
  postWithDevice<Records.WechatAnswer | null>('/registry/wechat/login', request)
export const wechatSendMobileValidateCode = (mobile: string) =>
  post<null>(address`/registry/wechat/sendMobileValidateCode/${mobile}`)
export const wechatMobileBindNextStep = (request: Records.MobileBindRequest) =>
  postWithDevice('/registry/wechat/mobileBindNextStep', request)
export const wechatLoginAndBindUser = ({ unionid }: { unionid: string }) =>
  post(address`/registry/auth/wechat/loginAndBindUser/${unionid}`)
