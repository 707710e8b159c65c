import { unionIdOf } from '../../data/accounts'
import { defineService, ok } from '../service'
import {
  admit,
  jsonBodyOf,
  checkCode,
  findMember,
  memberOf,
  findOrCreateMember,
  sendCode,
} from '../signIn/members'

export default defineService('registry', (app, db) => {
  app.post('/registry/wechat/login', async (c) => {
    const { code, deviceId } = await jsonBodyOf(c)
    const unionid = unionIdOf(code)
    const member = findMember(db, unionid)
    if (!member)
      return c.json({
        status: 1006,
        message: '请绑定手机号',
        data: { wqspWechatUserResponseMeta: { unionid } },
      })
    const answer = admit(c, db, member, deviceId)
    return c.json({ ...answer, data: { wqspLoginResponseMeta: answer.data } })
  })

  app.post('/registry/wechat/sendMobileValidateCode/:mobile', (c) =>
    ok(sendCode(db, `wechat ${c.req.param('mobile')}`)),
  )

  app.post('/registry/wechat/mobileBindNextStep', async (c) => {
    const { mobile, validateCode, unionid } = await jsonBodyOf(c)
    checkCode(db, `wechat ${mobile}`, validateCode)
    const member = findOrCreateMember(db, mobile)
    // Links the account to WeChat, but only if the account has no password. Otherwise the client first asks
    // the user, and sends the request below if the user agrees.
    if (!member.account.password) member.account.unionid = unionid
    return c.json(admit(c, db, member))
  })

  app.post('/registry/auth/wechat/loginAndBindUser/:unionid', (c) => {
    const member = memberOf(db, c.var.user.userId)
    member.account.unionid = c.req.param('unionid')
    return c.json(admit(c, db, member))
  })
})
