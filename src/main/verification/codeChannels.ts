import * as loginApi from '../api/loginApi'
import type { CodeKind } from '../api/records'

/** All that differs between a code by SMS and a code by e-mail. `to` is the mobile number or the address. */
export const codeChannels = {
  sms: {
    title: '手机验证',
    noun: '手机号',
    sendDeviceCode: loginApi.deviceSendMobileValidateCode,
    verifyDeviceCode: loginApi.deviceMobileValidateCodeVerify,
    sendRecoveryCode: loginApi.forgotPwdSendMobileValidateCode,
    verifyRecoveryCode: (to: string, validateCode: string) =>
      loginApi.forgotPwdMobileValidateCodeVerify({ mobile: to, validateCode }),
    resetPassword: loginApi.modifyPwdAndLoginByMobile,
  },
  email: {
    title: '邮箱验证',
    noun: '邮箱',
    sendDeviceCode: loginApi.deviceSendEmailValidateCode,
    verifyDeviceCode: loginApi.deviceEmailValidateCodeVerify,
    sendRecoveryCode: loginApi.forgotPwdSendEmailValidateCode,
    verifyRecoveryCode: (to: string, validateCode: string) =>
      loginApi.forgotPwdValidateCodeVerify({ email: to, validateCode }),
    resetPassword: loginApi.modifyPwdAndLoginByEmail,
  },
}

export const codeKindOf = (type: string): CodeKind => (type === 'sms' ? 'sms' : 'email')
