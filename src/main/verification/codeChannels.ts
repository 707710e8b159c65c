import * as codeApi from '../api/codeApi'
import type { CodeKind } from '../api/records'

/**
 * The texts and requests for a code by SMS and for a code by e-mail. `to` is the phone number or the e-mail
 * address.
 */
export const codeChannels = {
  sms: {
    title: '手机验证',
    noun: '手机号',
    sendDeviceCode: codeApi.deviceSendMobileValidateCode,
    verifyDeviceCode: codeApi.deviceMobileValidateCodeVerify,
    sendRecoveryCode: codeApi.forgotPwdSendMobileValidateCode,
    verifyRecoveryCode: (to: string, validateCode: string) =>
      codeApi.forgotPwdMobileValidateCodeVerify({ mobile: to, validateCode }),
    resetPassword: codeApi.modifyPwdAndLoginByMobile,
  },
  email: {
    title: '邮箱验证',
    noun: '邮箱',
    sendDeviceCode: codeApi.deviceSendEmailValidateCode,
    verifyDeviceCode: codeApi.deviceEmailValidateCodeVerify,
    sendRecoveryCode: codeApi.forgotPwdSendEmailValidateCode,
    verifyRecoveryCode: (to: string, validateCode: string) =>
      codeApi.forgotPwdValidateCodeVerify({ email: to, validateCode }),
    resetPassword: codeApi.modifyPwdAndLoginByEmail,
  },
}

export const smsOrEmail = (type: string): CodeKind => (type === 'sms' ? 'sms' : 'email')
