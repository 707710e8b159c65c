import { memberOrNewGuestIn } from '../../world/people'
import { findUnit } from '../../world/units'
import { loginInfoOf } from '../loginInfo'
import { defineService, ok, errorResponse } from '../service'

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/registry/switchIdentityForGuest/:enterpriseId', (c) => {
    const unit = findUnit(db, c.req.param('enterpriseId'))
    const guest = unit && memberOrNewGuestIn(db, unit, c.var.user)
    return guest ? ok(loginInfoOf(db, guest, c.var.port)) : errorResponse(400, '单位不存在')
  })
})
