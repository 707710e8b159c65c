// How units present themselves to customers, and who replies to the customers. The gateway of a unit also
// returns the data of other units, because customers are not members of the unit that they contact.
import { readJsonList } from '@/common/json'
import type { SelectedUser } from '@/common/types/people'
import { serviceGroups, unitCards, type ServiceGroup } from '../../data/customerService'
import { definitionTextOf, stylePageSeeds } from '../../data/stylePages/stylePages'
import { servicePage } from '../../data/stylePages/unitPages'
import { newId } from '../../world/db'
import { gatewayUrl } from '../hosts'
import { defineService, ok, type Db } from '../service'

const GROUP = '/basic/auth/customer/group'

const groupOf = (db: Db, id: string | undefined) =>
  db(serviceGroups).find(({ enterpriseId }) => enterpriseId === id)

function pageResponse(styleId: string | undefined) {
  const page = stylePageSeeds.get(styleId ?? '')
  return ok(page && { h5StyleStr: definitionTextOf(page) })
}

export default defineService('units', (app, db) => {
  app.get(`${GROUP}/getCustomGroupByEnterpriseId/:id`, (c) => {
    const found = groupOf(db, c.req.param('id'))
    if (!found) return ok()
    const { agentId, ...group } = found
    return ok({ ...group, messageGatewayUrl: gatewayUrl('message', c.var.port) })
  })

  app.get(`${GROUP}/getEnterpriseCustomGroup`, (c) => ok(groupOf(db, c.var.user.enterpriseId)))

  /** Saves a customer service group. Without a known `groupId`, a new group is created. */
  app.post(`${GROUP}/save`, async (c) => {
    const sent = await c.req.json<Partial<ServiceGroup>>()
    const [agent] = readJsonList<SelectedUser>(sent.identityListJson) ?? []
    const known = db(serviceGroups).find(({ groupId }) => groupId === sent.groupId)
    const group = known ?? {
      groupId: newId(db, 'service-group'),
      csSessionId: newId(db, 'service'),
      enterpriseId: c.var.user.enterpriseId,
      agentId: c.var.user.identityId,
    }
    Object.assign(group, sent, agent && { agentId: agent.identityId })
    if (!known) db(serviceGroups).push(group)
    return ok(true)
  })

  app.get('/basic/auth/style/custom/getCustomCardStyleH5/:id', (c) => {
    const group = groupOf(db, c.req.param('id'))
    return ok(group && { h5StyleStr: JSON.stringify(servicePage(group)) })
  })
  app.get('/basic/auth/style/enterprise/card/getEntepriseCardStyleH5/:id', (c) =>
    pageResponse(unitCards[c.req.param('id')]),
  )
})
