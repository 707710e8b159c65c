// Requests for verification codes: to sign in or register with a mobile number, to verify a new device, or to recover
// a password. They are in a file of their own, so that the sign-in screen need not load them at its start.
import { address } from '@/common/http/address'
import { RESOLVES_IF_REJECTED, send, sendWithDevice } from './loginApi'
import type * as Records from './records'

export const mobileLoginSendValidateCode = (mobile: string) =>
  sendWithDevice<null>(address`/registry/mobileLogin/sendMobileValidateCode/${mobile}`)
export const mobileLogin = (request: Records.SmsLoginRequest) =>
  sendWithDevice('/registry/mobileLogin/login', request, RESOLVES_IF_REJECTED)
export const completeInformation = (request: Records.CompleteInformationRequest) =>
  sendWithDevice('/registry/auth/mobileLogin/completeInformation', request, RESOLVES_IF_REJECTED)
export const wechatSendMobileValidateCode = (mobile: string) =>
  send<null>(address`/registry/wechat/sendMobileValidateCode/${mobile}`)
export const wechatMobileBindNextStep = (request: Records.MobileBindRequest) =>
  sendWithDevice('/registry/wechat/mobileBindNextStep', request, RESOLVES_IF_REJECTED)

export const deviceSendMobileValidateCode = ({ userId }: Records.UntrustedDeviceAttach) =>
  sendWithDevice<null>(address`/registry/nonCreditDevice/sendMobileValidateCode/${userId}`)
export const deviceSendEmailValidateCode = ({ userId }: Records.UntrustedDeviceAttach) =>
  sendWithDevice<null>(address`/registry/nonCreditDevice/sendEmailValidateCode/${userId}`)
export const deviceMobileValidateCodeVerify = (request: Records.DeviceVerifyRequest) =>
  sendWithDevice('/registry/nonCreditDevice/mobileValidateCodeVerify', request, RESOLVES_IF_REJECTED)
export const deviceEmailValidateCodeVerify = (request: Records.DeviceVerifyRequest) =>
  sendWithDevice('/registry/nonCreditDevice/emailValidateCodeVerify', request, RESOLVES_IF_REJECTED)

export const forgotPwdSendMobileValidateCode = (mobile: string) =>
  sendWithDevice<null>(address`/registry/forgotPwd/sendMobileValidateCode/${mobile}`)
export const forgotPwdSendEmailValidateCode = (email: string) =>
  sendWithDevice<null>(address`/registry/forgotPwd/sendEmailValidateCode/${email}`)
/** Both requests that verify a recovery code return the user id of the account. */
export const forgotPwdMobileValidateCodeVerify = (request: Records.RecoveryVerifyRequest) =>
  sendWithDevice<string>('/registry/forgotPwd/mobileValidateCodeVerify', request)
export const forgotPwdValidateCodeVerify = (request: Records.RecoveryVerifyRequest) =>
  sendWithDevice<string>('/registry/forgotPwd/validateCodeVerify', request)
/** Sets a new password, authorised by an SMS code. Despite its name, it does not sign the user in. */
export const modifyPwdAndLoginByMobile = (request: Records.PasswordResetRequest) =>
  sendWithDevice<null>('/registry/forgotPwd/modifyPwdAndLoginByMobile', request)
/**
 * Sets a new password, authorised by a code sent by e-mail. Despite its name, it does not sign the user in.
 */
export const modifyPwdAndLoginByEmail = (request: Records.PasswordResetRequest) =>
  sendWithDevice<null>('/registry/forgotPwd/modifyPwdAndLoginByEmail', request)
