import type { CommonModule } from '@/quorixMobile/style-view/widgets/personal_used/commonModules'
import { commonModules } from '../../data/commonModules'
import { newId } from '../../world/db'
import { identitiesOfUser } from '../../world/roster'
import { findUnit } from '../../world/units'
import { gatewayUrl } from '../hosts'
import { defineService, ok, errorResponse } from '../service'

const MODULE = '/registry/auth/module'

export default defineService('registry', (app, db) => {
  app.post(`${MODULE}/getModuleEnterpriseList`, (c) => {
    const units = identitiesOfUser(db, c.var.user.userId).flatMap(({ identityId, enterpriseId }) => {
      const unit = findUnit(db, enterpriseId)
      if (!unit) return []
      return {
        identityId,
        enterpriseId,
        enterpriseName: unit.enterpriseName,
        businessDomainGatewayUrl: gatewayUrl(unit.gateway, c.var.port),
        moduleList: db(commonModules)[identityId] ?? [],
      }
    })
    return ok(units)
  })

  app.post(`${MODULE}/saveModuleCommonUsed`, async (c) => {
    const sent = await c.req.json<{ identityId: string; enterpriseId: string; moduleList: CommonModule[] }>()
    const isOwn = identitiesOfUser(db, c.var.user.userId).some(
      ({ identityId, enterpriseId }) => identityId === sent.identityId && enterpriseId === sent.enterpriseId,
    )
    if (!isOwn) return errorResponse(400, '您不是该单位的成员')
    const moduleList = sent.moduleList.map((module) => ({
      ...module,
      id: module.id ?? newId(db, 'shortcut'),
    }))
    db(commonModules)[sent.identityId] = moduleList
    return ok({ moduleList })
  })

  app.delete(`${MODULE}/deleteModuleCommonUsedById/:id`, (c) => {
    for (const { identityId } of identitiesOfUser(db, c.var.user.userId)) {
      const saved = db(commonModules)[identityId] ?? []
      const place = saved.findIndex(({ id }) => id === c.req.param('id'))
      if (place >= 0) return ok(saved.splice(place, 1).length)
    }
    return errorResponse(400, '该常用已不存在')
  })
})
