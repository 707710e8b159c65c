// What the registry knows of units, above all where their gateways are.
import { categoryNames } from '../../data/listedUnits'
import { identitiesOfUser } from '../../world/roster'
import type { Unit } from '../../world/types'
import { allUnits, findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok } from '../service'

const publicFacts = ({ enterpriseId, enterpriseName, enterpriseLogo, kind }: Unit) => ({
  enterpriseId,
  enterpriseName,
  enterpriseLogo,
  enterpriseCategory: kind,
  enterpriseCategoryName: categoryNames[kind],
})

export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/enterprise/queryRegistryCompanyById/:id', (c) => {
    const unit = findUnit(db, c.req.param('id'))
    return ok(unit && { ...publicFacts(unit), domainGatewayUrl: gatewayUrl(unit.gateway, c.var.port) })
  })

  app.get('/registry/auth/user/enterprise/queryMyEnterpriseDetailsList', (c) => {
    const ownIds = identitiesOfUser(db, c.var.user.userId).map(({ enterpriseId }) => enterpriseId)
    const ownUnits = allUnits(db).filter(({ enterpriseId }) => ownIds.includes(enterpriseId))
    return ok(
      ownUnits.map((unit) => ({
        ...publicFacts(unit),
        businessDomainGateway: gatewayUrl(unit.gateway, c.var.port),
      })),
    )
  })
})
