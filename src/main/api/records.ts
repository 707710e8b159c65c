import type { LoginInfo } from '@/common/types/user'

export const LoginResultStatus = {
  signedIn: 200,
  untrustedDevice: 1001,
  captchaNeeded: 1003,
  incompleteAccount: 1004,
  wechatUnbound: 1006,
  captchaWrong: 1007,
} as const

/** How the user receives a verification code. */
export type CodeKind = 'sms' | 'email'

export interface LoginRequest {
  userName: string
  password: string
  deviceId: string
  deviceName: string
  /** The text of the captcha. Empty as long as the server has not asked for a captcha. */
  validateCode: string
}

export interface SmsLoginRequest {
  mobile: string
  validateCode: string
}

export interface MobileBindRequest extends SmsLoginRequest {
  unionid: string
}

export interface ThirdLoginRequest {
  code?: string
  integrateId?: string
}

export interface CompleteInformationRequest {
  realName: string
  password: string
}

export interface DeviceVerifyRequest {
  userId: string
  validateCode: string
}

export type RecoveryVerifyRequest = ({ mobile: string } | { email: string }) & { validateCode: string }

export interface PasswordResetRequest extends DeviceVerifyRequest {
  password: string
}

export interface ScanLoginConfirm {
  userId?: string
  uuid: string
}

/**
 * The phone number and the e-mail address to which a verification code can be sent. Each may be missing. The
 * server may hide a part of them (138****0002).
 */
export interface UntrustedDeviceAttach {
  userId?: string
  mobile?: string
  email?: string
}

export interface SignInAttach extends UntrustedDeviceAttach {
  /** The captcha image, as the `src` of an image. */
  validateCodeImage?: string
}

export interface WechatLoginResponse {
  wqspLoginResponseMeta?: LoginInfo
  wqspWechatUserResponseMeta?: { unionid?: string }
}
