import { pupils } from './admissions/pupils'

/**
 * The password of every account at the start. It is also the right answer for every captcha, and for every
 * code that is sent by SMS or e-mail.
 */
export const SECRET = '123456'

/** An account for signing in. It belongs to the user with the same `loginName`. */
export interface Account {
  loginName: string
  /**
   * An account without a password is incomplete: when its owner signs in, the app asks for the missing data.
   */
  password?: string
  email?: string
  /** The ids of the devices that may sign in without a further check. If undefined, every device may. */
  trustedDevices?: string[]
  /** The id of the WeChat account that is bound to this account. */
  unionid?: string
  wrongPasswords?: number
}

const BOUND_UNION_ID = 'union-chenjie'

/**
 * Returns the id of a WeChat account. `code` is what the native app has returned to the page after the user
 * signed in with WeChat.
 */
export const unionIdOf = (code: string) => (code.includes('unbound') ? 'union-new' : BOUND_UNION_ID)

/**
 * The accounts at the start. If somebody signs in with a mobile number that has no account, a new, incomplete
 * account is added.
 */
export const accounts: Account[] = [
  { loginName: 'wangfang', password: SECRET, email: 'wangfang@example.com' },
  { loginName: 'liqiang', password: SECRET, email: 'liqiang@example.com', trustedDevices: [] },
  { loginName: 'zhangmin', password: SECRET, trustedDevices: [] },
  { loginName: 'chenjie', password: SECRET, unionid: BOUND_UNION_ID },
  { loginName: 'zhaolei', password: SECRET },
  { loginName: 'sunyue', password: SECRET },
  { loginName: 'zhouwen', password: SECRET },
  { loginName: 'wuhao', password: SECRET },
  { loginName: 'xuning', password: SECRET },
  { loginName: 'hejing', password: SECRET },
  ...pupils.map(({ loginName }) => ({ loginName, password: SECRET })),
]
