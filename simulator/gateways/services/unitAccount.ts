// What a unit stores about the signed-in user: a separate password, privacy settings, and the user's
// identities.
import type { Context } from 'hono'
import { unitSecrets } from '../../data/unitSecrets'
import { findOrgan } from '../../world/organs'
import { STAFF } from '../../world/types'
import { defineService, ok, errorResponse, type Env } from '../service'
import { jsonBodyOf, checkCode, refuseIfTaken, sendCode } from '../signIn/members'

const OWN = '/basic/auth/user/enterprise'

const isStrong = (password: string) =>
  password.length >= 8 && [/\d/, /[a-z]/i, /[^\da-z]/i].filter((kind) => kind.test(password)).length >= 2

export default defineService('units', (app, db) => {
  const secretsOf = (c: Context<Env>) => (db(unitSecrets)[`${db.enterpriseId} ${c.var.user.userId}`] ??= {})

  app.post(`${OWN}/validatePassword`, async (c) => {
    const secrets = secretsOf(c)
    const isRight = (await jsonBodyOf(c)).password === secrets.password
    secrets.failCount = isRight ? 0 : (secrets.failCount ?? 0) + 1
    return ok(isRight, { failCount: secrets.failCount })
  })

  app.post(`${OWN}/modifyPassword`, async (c) => {
    const { password = '', validateCode } = await jsonBodyOf(c)
    const secrets = secretsOf(c)
    if (secrets.password && !validateCode) return errorResponse(400, '已设置过独立密码')
    if (validateCode) checkCode(db, `unit ${c.var.user.mobile}`, validateCode)
    if (!isStrong(password)) return errorResponse(400, '密码至少8位，且需包含数字、字母、符号中的两种')
    Object.assign(secrets, { password, failCount: 0 })
    return ok()
  })

  app.get(`${OWN}/getEnterprisePrivilege/:enterpriseId`, (c) => ok(secretsOf(c).privilege))

  app.post(`${OWN}/modifyEnterprisePrivilege`, async (c) => {
    secretsOf(c).privilege = (await c.req.json<{ privilege: string }>()).privilege
    return ok()
  })

  // A user who belongs to two organisations gets two rows. Only the row of the main organisation contains the
  // user's job title.
  app.get('/basic/auth/organ/user/queryEnterpriseIdentityList/:enterpriseId', (c) => {
    const { organIds, postName } = c.var.user
    const organs = organIds.flatMap((organId) => findOrgan(db, organId) ?? [])
    return ok(
      organs.map(({ organName, dataSource }, index) => {
        const postTypeName = dataSource === STAFF ? '在职员工' : '非在职人员'
        return index ? { organName } : { organName, postTypeName, postName }
      }),
    )
  })

  app.post('/basic/unauth/registry/sendValidateCode/:mobile', (c) => {
    refuseIfTaken(db, c.req.param('mobile'), '该手机号已被使用')
    return ok(sendCode(db, `newMobile ${c.req.param('mobile')}`))
  })
})
