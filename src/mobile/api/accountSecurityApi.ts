import { address } from '@/common/http/address'
import { businessClient, registryClient, type RequestOptions } from '@/smallModules/clients'
import { useModuleStore } from '@/smallModules/store'

export interface TrustedDevice {
  id?: string
  deviceName?: string
  lastLoginTime?: string
}

export const LOGIN_TYPES = { accountName: '1', mobile: '2', wechat: '5' } as const

export interface LoginBinding {
  loginType: string
  loginName?: string
}

/** A mobile number, and the verification code that was sent to it. */
interface MobileCode {
  mobile: string
  validateCode: string
}

// Requests for the password that a unit can require in addition to the login password

/**
 * Checks the password of a unit. It is correct only if `data` is exactly true. The promise also resolves if the
 * server rejects a wrong password.
 */
export const validatePassword = (body: { password: string }) =>
  businessClient.load<unknown, { failCount?: number } | null>(
    '/basic/auth/user/enterprise/validatePassword',
    body,
    { errorNext: true },
  )
export const isUnitPassword = async (password: string): Promise<boolean> =>
  (await validatePassword({ password })).data === true
export const sendEnterpriseValidateCode = (mobile: string) =>
  businessClient.change(address`/basic/auth/user/enterprise/sendValidateCode/${mobile}`, undefined, {
    again: 'same',
  })
/** Checks an SMS code. This request does not change the password, so `password` is always empty. */
export const verifyMsmValidateCode = (body: MobileCode & { password: string }) =>
  businessClient.load('/basic/auth/user/enterprise/verifyMsmValidateCode', body)
/** Sets the password of a unit. */
export const modifyPassword = (body: { password?: string; validateCode?: string } = {}) =>
  businessClient.change('/basic/auth/user/enterprise/modifyPassword', body, { again: 'refused' })

// Requests for changing the login password

export const sendPersonalValidateCode = (mobile: string) =>
  registryClient.change(address`/registry/auth/registry/personal/sendValidateCode/${mobile}`, undefined, {
    again: 'same',
  })
export const validatePersonalCode = (body: MobileCode) =>
  registryClient.load('/registry/auth/registry/personal/validateCode', body)
export const modifyPasswordByMobile = (body: MobileCode & { newPassword: string }) =>
  registryClient.change('/registry/auth/registry/personal/modifyPasswordByMobile', body, { again: 'same' })

// Requests for changing the mobile number and the e-mail address

/** Checks the password of the user's account. For the password of a unit, use `validatePassword`. */
export const validateOrignalPassword = (
  body: { orignalPassword: string },
  options?: Pick<RequestOptions, 'errorNext'>,
) => registryClient.load('/registry/auth/registry/validateOrignalPassword', body, options)
/** Sends an SMS code to the user's new mobile number. */
export const sendRegistryValidateCode = (mobile: string) =>
  businessClient.change(address`/basic/unauth/registry/sendValidateCode/${mobile}`, undefined, {
    again: 'same',
  })
export const changeMobile = (body: MobileCode & { password: string }) =>
  registryClient.change('/registry/auth/registry/user/login/changeMobile', body, { again: 'same' })
/**
 * Checks whether an e-mail address can be used. If so, the server also sends a verification code to it
 * immediately.
 */
export const whetherEmailAvailable = (email: string) =>
  registryClient.get(address`/registry/auth/registry/user/login/whetherEmailAvailable/${email}`, undefined, {
    again: 'same',
  })
export const changeEmail = (body: { email: string; validateCode: string }) =>
  registryClient.change('/registry/auth/registry/user/login/changeEmail', body, { again: 'same' })

// Requests for the accounts with which the user can sign in

export const getLoginList = () =>
  registryClient.get<LoginBinding[] | null>('/registry/auth/registry/user/login/list')
export const bindWechat = (body: { unionId: string; userId?: string }) =>
  registryClient.change('/registry/auth/registry/user/login/bindWechat', body, { again: 'refused' })
export const unbindWechat = (loginName: string) =>
  registryClient.change(address`/registry/auth/registry/user/login/unbindWechat/${loginName}`, undefined, {
    again: 'refused',
  })

/**
 * Loads the id of the WeChat account that has signed in. `grant` is the result of the WeChat sign-in in the
 * native app.
 */
export function wechatQuery(grant: object) {
  const { deviceId, deviceName } = useModuleStore()
  return registryClient.load<{ unionid?: string } | null>('/registry/wechat/query', {
    ...grant,
    deviceId,
    deviceName,
  })
}

// Requests for trusted devices, and for deleting the account

export const getMyDeviceList = () =>
  registryClient.load<TrustedDevice[] | null>('/registry/auth/user/device/getMyDeviceList')
export const deleteDevice = (id: string) =>
  registryClient.remove(address`/registry/auth/user/device/delete/${id}`)
/**
 * Deletes the user's account. It was deleted only if `data` of the response is true. Otherwise `message` says why
 * not.
 */
export const cancellationAccount = () =>
  registryClient.change('/registry/auth/registry/cancellationAccount', undefined, {
    again: 'refused',
    errorNext: true,
  })
