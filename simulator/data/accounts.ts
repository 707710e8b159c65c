import { pupils } from './admissions/pupils'

/** Every password at the start, every SMS or e-mail code, and every captcha. */
export const SECRET = '123456'

/** How a person signs in. */
export interface Account {
  loginName: string
  /** Without one the account is incomplete. */
  password?: string
  email?: string
  /** Without a list every device is trusted. */
  trustedDevices?: string[]
  /** The WeChat account that is bound to it. */
  unionid?: string
  wrongPasswords?: number
}

const BOUND_UNION_ID = 'union-chenjie'

/** Whose WeChat account it is, by the code that the shell's sign-in sheet answers. */
export const unionIdOf = (code: string) => (code.includes('unbound') ? 'union-new' : BOUND_UNION_ID)

/** Any other mobile number registers as a new, incomplete account. */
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
