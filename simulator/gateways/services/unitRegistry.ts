// What the registry knows of units, above all where their gateways are.
import { addressOfUnit, categoryCodes, categoryNames, regionOf, scaleNames } from '../../data/listedUnits'
import { personalUnits, unitProfiles } from '../../data/unitProfiles'
import { identitiesOfUser } from '../../world/roster'
import type { Unit } from '../../world/types'
import { allUnits, findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok } from '../service'

const publicFacts = ({ enterpriseId, enterpriseName, enterpriseLogo, kind }: Unit) => ({
  enterpriseId,
  enterpriseName,
  enterpriseLogo,
  enterpriseCategory: categoryCodes[kind],
  enterpriseCategoryName: categoryNames[kind],
  ...regionOf(enterpriseId),
})

const details = (unit: Unit, port: string) => ({
  ...publicFacts(unit),
  enterpriseAddress: addressOfUnit(unit.enterpriseId),
  enterpriseScaleName: scaleNames[unit.enterpriseId],
  businessDomainGateway: gatewayUrl(unit.gateway, port),
})

export default defineService('registry', (app, db) => {
  app.get('/registry/unauth/enterprise/queryRegistryCompanyById/:id', (c) => {
    const id = c.req.param('id')
    const unit = findUnit(db, id)
    if (!unit) return ok(Object.values(db(personalUnits)).find((one) => one?.enterpriseId === id))
    const domainGatewayUrl = gatewayUrl(unit.gateway, c.var.port)
    return ok({ ...publicFacts(unit), ...db(unitProfiles)[id], domainGatewayUrl })
  })

  app.get('/registry/auth/enterprise/queryPersonalBusinessEnterprise/:userId', (c) =>
    ok(db(personalUnits)[c.req.param('userId')]),
  )

  function detailsOfOwn(userId: string, port: string) {
    const ownIds = identitiesOfUser(db, userId).map(({ enterpriseId }) => enterpriseId)
    return allUnits(db)
      .filter(({ enterpriseId }) => ownIds.includes(enterpriseId))
      .map((unit) => details(unit, port))
  }

  app.get('/registry/auth/user/enterprise/queryMyEnterpriseDetailsList', (c) =>
    ok(detailsOfOwn(c.var.user.userId, c.var.port)),
  )
  app.get('/registry/auth/user/enterprise/queryMyEnterpriseGroupList', (c) =>
    ok({ enterprises: detailsOfOwn(c.var.user.userId, c.var.port) }),
  )

  app.get('/registry/auth/user/enterprise/queryEnterpriseDetailsById/:id', (c) => {
    const unit = findUnit(db, c.req.param('id'))
    return ok(unit && details(unit, c.var.port))
  })
})
