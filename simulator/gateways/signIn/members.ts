import type { Context } from 'hono'
import { accounts, SECRET, type Account } from '../../data/accounts'
import { personOf } from '../../world/people'
import { addIdentity, addUser, findUserWhere, identitiesOfUser } from '../../world/roster'
import type { User } from '../../world/types'
import { loginInfoOf } from '../loginInfo'
import { Refused, type Db, type Env } from '../service'

/** A user and the account with which the user signs in. */
export interface Member {
  user: User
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
  | 'deviceName'
  | 'loginName'
  | 'newPassword'
  | 'orignalPassword'
  | 'unionId'
export const jsonBodyOf = (c: Context): Promise<Record<Field, string>> => c.req.json<Record<Field, string>>()

/** Finds a member by login name, user id, mobile number, email address or WeChat account. */
export function findMember(db: Db, key: string): Member | undefined {
  return db(accounts)
    .flatMap((account) => {
      const user = findUserWhere(db, ({ loginName }) => loginName === account.loginName)
      return user ? { user, account } : []
    })
    .find(
      ({ user, account }) =>
        key && [user.loginName, user.userId, user.mobile, account.email, account.unionid].includes(key),
    )
}

/** Like `findMember`, but throws if there is no such member. */
export function memberOf(db: Db, key: string): Member {
  const member = findMember(db, key)
  if (!member) throw new Refused(400, '该账号尚未注册')
  return member
}

/** Throws if this login name, mobile number or email address already belongs to a user. */
export function refuseIfTaken(db: Db, key: string, message: string): void {
  const isTaken =
    findMember(db, key) ?? findUserWhere(db, ({ loginName, mobile }) => [loginName, mobile].includes(key))
  if (isTaken) throw new Refused(400, message)
}

function register(db: Db, mobile: string): User {
  const loginName = `u${mobile}`
  const user = { userId: `user-${loginName}`, loginName, mobile, realName: '' }
  addUser(db, user)
  addIdentity(db, {
    identityId: `identity-${loginName}`,
    userId: user.userId,
    enterpriseId: '',
    organIds: [],
    role: 'member',
  })
  return user
}

/**
 * Returns the member with this mobile number. If there is none, creates what is missing: the account (without
 * a password), and the user (without a unit).
 */
export function findOrCreateMember(db: Db, mobile: string): Member {
  if (!findMember(db, mobile)) {
    const { loginName } = findUserWhere(db, (user) => user.mobile === mobile) ?? register(db, mobile)
    db(accounts).push({ loginName })
  }
  return memberOf(db, mobile)
}

/**
 * The mobile numbers and email addresses to which verification codes were sent. Most entries also contain the
 * purpose of the code, for example "wechat 13800000000".
 */
const codesSent: string[] = []

/** Pretends to send a verification code. Every code is `SECRET`. */
export const sendCode = (db: Db, to: string) => void db(codesSent).push(to)

export const isRightCode = (db: Db, to: string, code: string) => db(codesSent).includes(to) && code === SECRET

/** Throws if no code was sent to this recipient, or if the code is wrong. */
export function checkCode(db: Db, to: string, code: string): void {
  if (!db(codesSent).includes(to)) throw new Refused(400, '验证码已失效，请重新获取')
  if (code !== SECRET) throw new Refused(400, '验证码错误')
}

const masked = (mobile: string) => `${mobile.slice(0, 3)}****${mobile.slice(-4)}`

/**
 * Returns the response after a user has proved who they are, for example with a password or a code. The user
 * is then signed in, or has to complete another step first, such as confirming a new device.
 */
export function admit(
  c: Context<Env>,
  db: Db,
  { user, account }: Member,
  deviceIdToCheck?: string,
): { status: number; message: string; data: ReturnType<typeof loginInfoOf> | null; attach?: object } {
  if (deviceIdToCheck !== undefined && account.trustedDevices?.includes(deviceIdToCheck) === false) {
    const attach = { userId: user.userId, mobile: masked(user.mobile), email: account.email }
    return { status: 1001, message: '当前设备不是您的信任设备，需要验证身份', data: null, attach }
  }
  const identities = identitiesOfUser(db, user.userId)
  const [identity] = identities
  if (!identity) throw new Refused(400, '身份不存在')
  for (const own of identities) own.isInactive = false
  const data = loginInfoOf(db, personOf(db, identity), c.var.port)
  return account.password
    ? { status: 200, message: '成功', data }
    : { status: 1004, message: '请完善账号信息', data }
}
