// What the registry knows of units, above all where their gateways are.
import { addressOfUnit } from '../../data/listedUnits'
import { publicDomains } from '../../data/unitCategories'
import { personalUnits } from '../../data/unitProfiles'
import { identitiesOfUser } from '../../world/roster'
import type { Unit } from '../../world/types'
import { allUnits, findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok, refuse, type Db } from '../service'
import { profileOf, publicFacts } from '../unitProfile'

const details = (db: Db, unit: Unit, port: string) => ({
  ...publicFacts(db, unit),
  enterpriseAddress: addressOfUnit(unit.enterpriseId),
  businessDomainGateway: gatewayUrl(unit.gateway, port),
})

/** Who runs one of the services behind a unit. */
const service = (name: string, provider = publicDomains[0]) => ({
  domainName: `${name}一区`,
  domainLocation: provider?.domainLocation,
  domainDesc: provider?.domainName,
  serviceProvider: provider?.serviceProvider,
  serviceProviderContact: provider?.serviceProviderContact,
})

export default defineService('registry', (app, db) => {
  app.get('/registry/auth/enterprise/queryEnterpriseForDetails/:id', (c) => {
    const unit = findUnit(db, c.req.param('id'))
    if (!unit) return refuse(400, '该单位不存在')
    const chosen = publicDomains.find(({ domainId }) => domainId === profileOf(db, unit).businessDomainId)
    return ok({
      enterprise: { ...publicFacts(db, unit), domainGatewayUrl: gatewayUrl(unit.gateway, c.var.port) },
      businessDomain: service('业务', chosen),
      messageDomain: service('消息'),
      pushDomain: service('推送'),
      registryDomain: service('注册'),
    })
  })

  app.get('/registry/unauth/enterprise/queryRegistryCompanyById/:id', (c) => {
    const id = c.req.param('id')
    const unit = findUnit(db, id)
    if (!unit) return ok(Object.values(db(personalUnits)).find((one) => one?.enterpriseId === id))
    const domainGatewayUrl = gatewayUrl(unit.gateway, c.var.port)
    return ok({ ...publicFacts(db, unit), domainGatewayUrl })
  })

  app.get('/registry/auth/enterprise/queryPersonalBusinessEnterprise/:userId', (c) =>
    ok(db(personalUnits)[c.req.param('userId')]),
  )

  app.get('/registry/auth/user/enterprise/queryMyEnterpriseDetailsList', (c) => {
    const ownIds = identitiesOfUser(db, c.var.user.userId).map(({ enterpriseId }) => enterpriseId)
    const ownUnits = allUnits(db).filter(({ enterpriseId }) => ownIds.includes(enterpriseId))
    return ok(ownUnits.map((unit) => details(db, unit, c.var.port)))
  })

  app.get('/registry/auth/user/enterprise/queryEnterpriseDetailsById/:id', (c) => {
    const unit = findUnit(db, c.req.param('id'))
    return ok(unit && details(db, unit, c.var.port))
  })
})
