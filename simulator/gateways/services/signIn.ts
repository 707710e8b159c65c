import { SECRET } from '../../data/accounts'
import { defineService, ok, errorResponse } from '../service'
import {
  admit,
  jsonBodyOf,
  checkCode,
  findMember,
  memberOf,
  findOrCreateMember,
  sendCode,
} from '../signIn/members'

const WRONG_PASSWORDS_BEFORE_CAPTCHA = 2

const captchaPicture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 40">
  <rect width="100" height="40" fill="#eef1f6"/><path d="M0 28Q30 4 55 22T100 12" fill="none" stroke="#9aa6bd"/>
  <text x="9" y="28" font-family="serif" font-size="23" textLength="82" rotate="-12 9 -5 14 -9 6" fill="#3d4d70">${SECRET}</text>
</svg>`
const captcha = { validateCodeImage: `data:image/svg+xml,${encodeURIComponent(captchaPicture)}` }

export default defineService('registry', (app, db) => {
  app.post('/registry/login', async (c) => {
    const { userName, password, validateCode, deviceId } = await jsonBodyOf(c)
    const member = findMember(db, userName)
    if (!member) return errorResponse(400, '账号或密码错误')
    const { account } = member
    const wrongPasswords = account.wrongPasswords ?? 0
    if (wrongPasswords >= WRONG_PASSWORDS_BEFORE_CAPTCHA) {
      if (!validateCode) return errorResponse(1003, '请输入图形验证码', captcha)
      if (validateCode !== SECRET) return errorResponse(1007, '图形验证码错误', captcha)
    }
    account.wrongPasswords = password === account.password ? 0 : wrongPasswords + 1
    return account.wrongPasswords
      ? errorResponse(400, '账号或密码错误')
      : c.json(admit(c, db, member, deviceId))
  })

  app.post('/registry/mobileLogin/sendMobileValidateCode/:mobile', (c) =>
    ok(sendCode(db, c.req.param('mobile'))),
  )

  app.post('/registry/mobileLogin/login', async (c) => {
    const { mobile, validateCode, deviceId } = await jsonBodyOf(c)
    checkCode(db, mobile, validateCode)
    return c.json(admit(c, db, findOrCreateMember(db, mobile), deviceId))
  })

  app.post('/registry/auth/mobileLogin/completeInformation', async (c) => {
    const { realName, password } = await jsonBodyOf(c)
    const member = memberOf(db, c.var.user.userId)
    if (member.account.password) return errorResponse(400, '账号信息已完善')
    member.user.realName = realName
    member.account.password = password
    return c.json(admit(c, db, member))
  })

  app.post('/registry/mobile/confirm', async (c) => {
    const { userId, uuid } = await jsonBodyOf(c)
    if (!userId || userId !== c.get('user')?.userId) return errorResponse(203, 'Token无效')
    return uuid && uuid !== 'expired' ? ok() : errorResponse(400, '二维码已失效，请重新扫码')
  })
})
