// The data that the registry has about units. The most important data are the addresses of the gateways.
import { regionTextOf } from '../../data/listedUnits'
import { publicDomains } from '../../data/unitCategories'
import { personalUnits } from '../../data/unitProfiles'
import { identitiesOfUser } from '../../world/roster'
import type { Unit } from '../../world/types'
import { allUnits, findUnit } from '../../world/units'
import { gatewayUrl, type GatewayName } from '../hosts'
import { defineService, ok, type Db } from '../service'
import { profileOf, publicFacts } from '../unitProfile'

const details = (db: Db, unit: Unit, port: string) => ({
  ...publicFacts(db, unit),
  enterpriseAddress: regionTextOf(unit.enterpriseId),
  businessDomainGateway: gatewayUrl(unit.gateway, port),
})

/** Describes one of the servers that a unit uses, and the company that operates it. */
const domain = (domainName: string, gateway: GatewayName, port: string, provider = publicDomains[0]) => ({
  domainName,
  domainLocation: gatewayUrl(gateway, port),
  domainDesc: provider?.domainLocation,
  serviceProvider: provider?.serviceProvider,
  serviceProviderContact: provider?.serviceProviderContact,
})

/** Returns the `appKey` of the edition of the app that the unit uses. */
const editionOf = ({ kind }: Unit) => ({ company: 'RUF', school: 'VKSN', alumni: 'VKSNR' })[kind]

export default defineService('registry', (app, db) => {
  app.get('/registry/auth/enterprise/queryEnterpriseForDetails/:id', (c) => {
    const { port } = c.var
    const unit = findUnit(db, c.req.param('id'))
    if (!unit) return ok()
    const { gateway } = unit
    const chosen = publicDomains.find(({ domainId }) => domainId === profileOf(db, unit).businessDomainId)
    return ok({
      enterprise: { ...publicFacts(db, unit), domainGatewayUrl: gatewayUrl(gateway, port) },
      businessDomain: domain('业务服务一区', gateway, port, chosen),
      messageDomain: domain('消息服务一区', 'message', port),
      pushDomain: domain('推送服务一区', 'message', port),
      registryDomain: domain('注册中心', 'registry', port),
    })
  })

  app.get('/registry/unauth/enterprise/queryRegistryCompanyById/:id', (c) => {
    const id = c.req.param('id')
    const unit = findUnit(db, id)
    if (!unit) return ok(Object.values(db(personalUnits)).find((one) => one?.enterpriseId === id))
    const domainGatewayUrl = gatewayUrl(unit.gateway, c.var.port)
    return ok({ ...publicFacts(db, unit), domainGatewayUrl, appKey: editionOf(unit) })
  })

  app.get('/registry/auth/enterprise/queryPersonalBusinessEnterprise/:userId', (c) =>
    ok(db(personalUnits)[c.req.param('userId')]),
  )

  function detailsOfOwn(userId: string, port: string) {
    const ownIds = identitiesOfUser(db, userId).map(({ enterpriseId }) => enterpriseId)
    return allUnits(db)
      .filter(({ enterpriseId }) => ownIds.includes(enterpriseId))
      .map((unit) => details(db, unit, port))
  }

  for (const list of ['queryMyEnterpriseDetailsList', 'queryMyEnterpriseList'])
    app.get(`/registry/auth/user/enterprise/${list}`, (c) => ok(detailsOfOwn(c.var.user.userId, c.var.port)))
  app.get('/registry/auth/user/enterprise/queryMyEnterpriseGroupList', (c) =>
    ok({ enterprises: detailsOfOwn(c.var.user.userId, c.var.port) }),
  )

  app.get('/registry/auth/user/enterprise/queryEnterpriseDetailsById/:id', (c) => {
    const unit = findUnit(db, c.req.param('id'))
    return ok(unit && details(db, unit, c.var.port))
  })
})
