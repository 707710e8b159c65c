// Verification codes. With such a code, a user can trust a new device or set a new password.
import { verifiedDevices } from '../../data/verifiedDevices'
import { timeText } from '../../world/clock'
import { newId } from '../../world/db'
import { defineService, ok, Refused } from '../service'
import { admit, jsonBodyOf, checkCode, memberOf, sendCode, type Member } from '../signIn/members'

const channels = [
  { name: 'Mobile', field: 'mobile', recoveryCheck: 'mobileValidateCodeVerify' },
  { name: 'Email', field: 'email', recoveryCheck: 'validateCodeVerify' },
] as const

export default defineService('registry', (app, db) => {
  for (const { name, field, recoveryCheck } of channels) {
    function addressOf({ user, account }: Member) {
      const address = field === 'mobile' ? user.mobile : account.email
      if (!address) throw new Refused(400, '该账号未绑定邮箱')
      return address
    }

    for (const purpose of ['nonCreditDevice', 'forgotPwd']) {
      app.post(`/registry/${purpose}/send${name}ValidateCode/:key`, (c) =>
        ok(sendCode(db, `${purpose} ${addressOf(memberOf(db, c.req.param('key')))}`)),
      )
    }

    app.post(`/registry/nonCreditDevice/${field}ValidateCodeVerify`, async (c) => {
      const { userId, validateCode, deviceId, deviceName } = await jsonBodyOf(c)
      const member = memberOf(db, userId)
      checkCode(db, `nonCreditDevice ${addressOf(member)}`, validateCode)
      member.account.trustedDevices?.push(deviceId)
      db(verifiedDevices).push({
        id: newId(db, 'device'),
        userId,
        deviceId,
        deviceName,
        lastLoginTime: timeText(),
      })
      return c.json(admit(c, db, member))
    })

    app.post(`/registry/forgotPwd/${recoveryCheck}`, async (c) => {
      const body = await jsonBodyOf(c)
      checkCode(db, `forgotPwd ${body[field]}`, body.validateCode)
      return ok(memberOf(db, body[field]).user.userId)
    })

    app.post(`/registry/forgotPwd/modifyPwdAndLoginBy${name}`, async (c) => {
      const { userId, validateCode, password } = await jsonBodyOf(c)
      const member = memberOf(db, userId)
      checkCode(db, `forgotPwd ${addressOf(member)}`, validateCode)
      Object.assign(member.account, { password, wrongPasswords: 0 })
      return ok()
    })
  }
})
