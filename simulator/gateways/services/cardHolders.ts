// Finds the user and the company that a personal card names: the user by mobile number, the company by name.
import { findUserWhere, identitiesOfUser } from '../../world/roster'
import { allUnits } from '../../world/units'
import { defineService, ok } from '../service'

export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/registry/queryUserByMobile/:mobile', (c) => {
    const user = findUserWhere(db, ({ mobile }) => mobile === c.req.param('mobile'))
    if (!user) return ok()
    const { userId, realName, mobile } = user
    return ok({ userId, realName, mobile, userPhoto: identitiesOfUser(db, userId)[0]?.photo })
  })

  app.get('/registry/unauth/enterprise/queryCompanyByName/:name', (c) => {
    const unit = allUnits(db).find(({ enterpriseName }) => enterpriseName === c.req.param('name'))
    return ok(unit && { enterpriseId: unit.enterpriseId, enterpriseName: unit.enterpriseName })
  })
})
