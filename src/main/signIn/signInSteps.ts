import { LoginResultStatus as Status } from '../api/records'

/**
 * "lastStep": the last request of a sign-in. It completes an account, connects a WeChat account, or verifies
 * the code for a new device. After this request the user is signed in, or sees an error.
 */
export type SignInScreen = 'password' | 'wechat' | 'sms' | 'binding' | 'lastStep'

export type SignInStep =
  | 'handOver'
  | 'saveToShell'
  | 'saveToStore'
  | 'openCompletion'
  | 'openBinding'
  | 'openOwningAccount'
  | 'openDeviceCheck'
  | 'confirmDeviceCheck'
  | 'showCaptcha'
  | 'clearSecrets'
  | 'toastFailure'
  | 'toastText'

const completeAccount: SignInStep[] = ['saveToShell', 'saveToStore', 'openCompletion']

const steps: Record<SignInScreen, { [status: number]: SignInStep[]; other: SignInStep[] }> = {
  password: {
    [Status.signedIn]: ['handOver'],
    [Status.untrustedDevice]: ['openDeviceCheck'],
    [Status.captchaNeeded]: ['showCaptcha', 'toastFailure'],
    [Status.captchaWrong]: ['clearSecrets', 'showCaptcha', 'toastFailure'],
    other: ['toastFailure', 'clearSecrets'],
  },
  wechat: {
    [Status.signedIn]: ['handOver'],
    [Status.untrustedDevice]: ['openDeviceCheck'],
    [Status.incompleteAccount]: ['saveToShell', 'openCompletion'],
    [Status.wechatUnbound]: ['openBinding'],
    other: ['toastText', 'clearSecrets'],
  },
  sms: {
    [Status.signedIn]: ['handOver'],
    [Status.untrustedDevice]: ['confirmDeviceCheck'],
    [Status.incompleteAccount]: completeAccount,
    other: ['toastFailure'],
  },
  binding: {
    [Status.signedIn]: ['saveToShell', 'openOwningAccount'],
    [Status.incompleteAccount]: completeAccount,
    other: ['toastFailure'],
  },
  lastStep: {
    [Status.signedIn]: ['handOver'],
    other: ['toastFailure'],
  },
}

/** Returns what the screen must do, in this order, after the registry has responded with this status. */
export const signInSteps = (screen: SignInScreen, status: number): SignInStep[] =>
  steps[screen][status] ?? steps[screen].other
