// Who answers for a unit. Any unit's gateway tells of any other: its customers are no members.
import { serviceGroups } from '../../data/customerService'
import { definitionTextOf, stylePageSeeds } from '../../data/stylePages/stylePages'
import { gatewayUrl } from '../hosts'
import { defineService, ok } from '../service'

export default defineService('units', (app, db) => {
  app.get('/basic/auth/customer/group/getCustomGroupByEnterpriseId/:id', (c) => {
    const found = db(serviceGroups).find(({ enterpriseId }) => enterpriseId === c.req.param('id'))
    if (!found) return ok()
    const { agentId, ...group } = found
    return ok({ ...group, messageGatewayUrl: gatewayUrl('message', c.var.port) })
  })

  app.get('/basic/auth/style/custom/getCustomCardStyleH5/:id', (c) => {
    const page = db(serviceGroups).some(({ enterpriseId }) => enterpriseId === c.req.param('id'))
      ? stylePageSeeds.get('style-service')
      : undefined
    return ok(page && { h5StyleStr: definitionTextOf(page) })
  })
})
