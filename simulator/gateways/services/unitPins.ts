// The registry's list of the user's units, with the organisations that the user has pinned in each of them.
import { findOrgan, pathNameOf } from '../../world/organs'
import { pinsOf, setPinned } from '../../world/pins'
import { identitiesOfUser } from '../../world/roster'
import { allUnits } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok } from '../service'

const UNIT = '/registry/auth/user/enterprise'

export default defineService('registry', (app, db) => {
  app.get(`${UNIT}/queryMyEnterpriseOrganList`, (c) => {
    const { userId } = c.var.user
    const pins = pinsOf(db, userId)
    const memberOf = identitiesOfUser(db, userId).map(({ enterpriseId }) => enterpriseId)
    const own = allUnits(db).filter(({ enterpriseId }) => memberOf.includes(enterpriseId))
    const [pinned, others] = [true, false].map((isPinned) =>
      own.filter(({ enterpriseId }) => pins.units.includes(enterpriseId) === isPinned),
    )
    return ok(
      [...pinned!, ...others!].map(({ enterpriseId, enterpriseName, enterpriseLogo, gateway }) => ({
        enterpriseId,
        enterpriseName,
        enterpriseLogo,
        businessDomainGateway: gatewayUrl(gateway, c.var.port),
        topFlag: pins.units.includes(enterpriseId) ? '1' : '0',
        organList: pins.organs
          .flatMap((id) => findOrgan(db, id) ?? [])
          .filter((organ) => organ.enterpriseId === enterpriseId)
          .map(({ organId, organName }) => ({ organId, organName, organPath: pathNameOf(db, organId) })),
      })),
    )
  })

  app.get(`${UNIT}/isTop/:id`, (c) => ok(pinsOf(db, c.var.user.userId).units.includes(c.req.param('id'))))
  app.post(`${UNIT}/top/:id`, (c) => ok(setPinned(db, c.var.user.userId, 'units', c.req.param('id'), true)))
  app.post(`${UNIT}/cancelTop/:id`, (c) =>
    ok(setPinned(db, c.var.user.userId, 'units', c.req.param('id'), false)),
  )
})
