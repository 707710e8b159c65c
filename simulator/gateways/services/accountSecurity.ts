// Lets signed-in users change how they sign in: their password, mobile number, email, login name and WeChat.
import type { Context } from 'hono'
import { accounts, unionIdOf } from '../../data/accounts'
import { identitiesOfUser, removeIdentity } from '../../world/roster'
import { defineService, ok, errorResponse, Refused, type Env } from '../service'
import { jsonBodyOf, checkCode, memberOf, refuseIfTaken, sendCode } from '../signIn/members'

const PERSONAL = '/registry/auth/registry/personal'
const LOGIN = '/registry/auth/registry/user/login'

export default defineService('registry', (app, db) => {
  const me = (c: Context<Env>) => memberOf(db, c.var.user.userId)

  function checkPassword(c: Context<Env>, password: string) {
    if (password !== me(c).account.password) throw new Refused(400, '密码错误')
  }

  app.post(`${PERSONAL}/sendValidateCode/:mobile`, (c) =>
    c.req.param('mobile') === me(c).user.mobile
      ? ok(sendCode(db, `personal ${me(c).user.mobile}`))
      : errorResponse(400, '手机号与当前账号不一致'),
  )

  app.post(`${PERSONAL}/validateCode`, async (c) => {
    const { mobile, validateCode } = await jsonBodyOf(c)
    return ok(checkCode(db, `personal ${mobile}`, validateCode))
  })

  app.post(`${PERSONAL}/modifyPasswordByMobile`, async (c) => {
    const { validateCode, newPassword } = await jsonBodyOf(c)
    checkCode(db, `personal ${me(c).user.mobile}`, validateCode)
    if (!/^(?=.*\d)(?=.*[a-z]).{6,}$/i.test(newPassword))
      return errorResponse(400, '密码需同时包含字母和数字')
    Object.assign(me(c).account, { password: newPassword, wrongPasswords: 0 })
    return ok()
  })

  app.post('/registry/auth/registry/validateOrignalPassword', async (c) =>
    ok(checkPassword(c, (await jsonBodyOf(c)).orignalPassword)),
  )

  app.post(`${LOGIN}/changeMobile`, async (c) => {
    const { mobile, password, validateCode } = await jsonBodyOf(c)
    checkPassword(c, password)
    checkCode(db, `newMobile ${mobile}`, validateCode)
    refuseIfTaken(db, mobile, '该手机号已被使用')
    me(c).user.mobile = mobile
    return ok()
  })

  app.get(`${LOGIN}/whetherEmailAvailable/:email`, (c) => {
    refuseIfTaken(db, c.req.param('email'), '该邮箱已被使用')
    return ok(sendCode(db, `newEmail ${c.req.param('email')}`))
  })

  app.post(`${LOGIN}/changeEmail`, async (c) => {
    const { email, validateCode } = await jsonBodyOf(c)
    checkCode(db, `newEmail ${email}`, validateCode)
    refuseIfTaken(db, email, '该邮箱已被使用')
    me(c).account.email = email
    return ok()
  })

  app.post(`${LOGIN}/changeLoginName`, async (c) => {
    const { loginName } = await jsonBodyOf(c)
    if (!/^[a-z\d]{6,20}$/i.test(loginName)) return errorResponse(400, '账号须为6-20位字母和数字')
    refuseIfTaken(db, loginName, '该账号已被使用')
    const { user, account } = me(c)
    user.loginName = account.loginName = loginName
    return ok()
  })

  app.get(`${LOGIN}/list`, (c) => {
    const { user, account } = me(c)
    const names = Object.entries({ 1: user.loginName, 2: user.mobile, 5: account.unionid })
    return ok(names.flatMap(([loginType, loginName]) => (loginName ? { loginType, loginName } : [])))
  })

  app.post('/registry/wechat/query', async (c) => ok({ unionid: unionIdOf((await jsonBodyOf(c)).code) }))

  app.post(`${LOGIN}/bindWechat`, async (c) => {
    const { unionId } = await jsonBodyOf(c)
    refuseIfTaken(db, unionId, '该微信已绑定其他账号')
    me(c).account.unionid = unionId
    return ok()
  })

  app.post(`${LOGIN}/unbindWechat/:unionId`, (c) => {
    const { account } = me(c)
    if (account.unionid !== c.req.param('unionId')) return errorResponse(400, '未绑定该微信')
    account.unionid = undefined
    return ok()
  })

  app.post('/registry/auth/registry/cancellationAccount', (c) => {
    const { user, account } = me(c)
    const identities = identitiesOfUser(db, user.userId)
    if (identities.some(({ enterpriseId }) => enterpriseId))
      return c.json({ status: 200, message: '请先退出所有企业/组织/团队，再注销账号', data: false })
    for (const { identityId } of identities) removeIdentity(db, identityId)
    db(accounts).splice(db(accounts).indexOf(account), 1)
    // Clears the mobile number and the login name, so that other users can use them.
    user.mobile = user.loginName = ''
    return ok(true)
  })
})
