import { findPerson } from '../../world/people'
import { loginInfoOf } from '../loginInfo'
import { defineService, ok, errorResponse } from '../service'

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/registry/getMyDomain', (c) => ok(loginInfoOf(db, c.var.user, c.var.port)))

  app.post('/registry/unauth/registry/getIdentityLoginMeta/:id', (c) => {
    const person = findPerson(db, c.req.param('id'))
    return person ? ok(loginInfoOf(db, person, c.var.port)) : errorResponse(400, '身份不存在')
  })

  app.post('/registry/unauth/getWechatPublicJs', () =>
    ok({
      wxOpenAppId: 'open-app',
      appId: 'app',
      timestamp: 1700000000,
      nonceStr: 'nonce',
      signature: 'signed',
    }),
  )
})
