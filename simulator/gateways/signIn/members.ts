import type { Context } from 'hono'
import { accounts, SECRET, type Account } from '../../data/accounts'
import { people, type Person } from '../../data/people'
import { loginInfoOf } from '../loginInfo'
import { Refused, type Db, type Env } from '../service'

export interface Member {
  person: Person
  account: Account
}

type Field =
  | 'userName'
  | 'password'
  | 'deviceId'
  | 'validateCode'
  | 'mobile'
  | 'email'
  | 'userId'
  | 'realName'
  | 'unionid'
  | 'code'
  | 'uuid'
export const bodyOf = (c: Context) => c.req.json<Record<Field, string>>()

/** The member with this account name, user id, mobile number, e-mail address or WeChat account. */
export function findMember(db: Db, key: string): Member | undefined {
  return db(accounts)
    .flatMap((account) => {
      const person = db(people).find(({ loginName }) => loginName === account.loginName)
      return person ? { person, account } : []
    })
    .find(
      ({ person, account }) =>
        key && [person.loginName, person.userId, person.mobile, account.email, account.unionid].includes(key),
    )
}

export function memberOf(db: Db, key: string): Member {
  const member = findMember(db, key)
  if (!member) throw new Refused(400, '该账号尚未注册')
  return member
}

/** A number that nobody has becomes an incomplete account without a unit. */
export function memberWithMobile(db: Db, mobile: string): Member {
  if (!findMember(db, mobile)) {
    const loginName = `u${mobile}`
    const ids = { identityId: `identity-${loginName}`, userId: `user-${loginName}` }
    db(people).push({
      ...ids,
      loginName,
      mobile,
      realName: '',
      userType: '0',
      organId: '',
      organName: '',
      enterpriseId: '',
    })
    db(accounts).push({ loginName })
  }
  return memberOf(db, mobile)
}

/** The addresses that a code has gone to. */
const codesSent: string[] = []

export const sendCode = (db: Db, to: string) => void db(codesSent).push(to)

export function checkCode(db: Db, to: string, code: string): void {
  if (!db(codesSent).includes(to)) throw new Refused(400, '验证码已失效，请重新获取')
  if (code !== SECRET) throw new Refused(400, '验证码错误')
}

const masked = (mobile: string) => `${mobile.slice(0, 3)}****${mobile.slice(-4)}`

/** The envelope for someone who has proved who they are: in, or one more step. */
export function admit(c: Context<Env>, db: Db, { person, account }: Member, deviceId?: string) {
  if (deviceId !== undefined && account.trustedDevices?.includes(deviceId) === false) {
    const attach = { userId: person.userId, mobile: masked(person.mobile), email: account.email }
    return { status: 1001, message: '当前设备不是您的信任设备，需要验证身份', data: null, attach }
  }
  const data = { ...loginInfoOf(db, person, c.var.port), email: account.email }
  return account.password
    ? { status: 200, message: '成功', data }
    : { status: 1004, message: '请完善账号信息', data }
}
