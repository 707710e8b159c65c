// What the registry knows of units, above all where their gateways are.
import { addressOfUnit, categoryCodes, categoryNames, regionOf, scaleNames } from '../../data/listedUnits'
import { personalUnits, unitProfiles } from '../../data/unitProfiles'
import { identitiesOfUser } from '../../world/roster'
import type { Unit } from '../../world/types'
import { allUnits, findUnit } from '../../world/units'
import { gatewayUrl, type GatewayName } from '../hosts'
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

/** Who runs one of the services behind a unit. */
const domain = (domainName: string, gateway: GatewayName, port: string) => ({
  domainName,
  domainLocation: gatewayUrl(gateway, port),
  domainDesc: '浙江杭州',
  serviceProvider: '杭州云桥数据服务有限公司',
  serviceProviderContact: '0571-88880000',
})

export default defineService('registry', (app, db) => {
  app.get('/registry/auth/enterprise/queryEnterpriseForDetails/:id', (c) => {
    const { port } = c.var
    const unit = findUnit(db, c.req.param('id'))
    if (!unit) return ok()
    const { enterpriseId, gateway } = unit
    return ok({
      enterprise: {
        ...publicFacts(unit),
        ...db(unitProfiles)[enterpriseId],
        enterpriseScaleName: scaleNames[enterpriseId],
        domainGatewayUrl: gatewayUrl(gateway, port),
      },
      businessDomain: domain('业务服务一区', gateway, port),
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
