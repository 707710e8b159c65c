// A member's conversation with the customer service of a unit. It is created when the member first opens it.
import type { ServiceSessionRequest } from '@/quorixMobile/foundation/api/customServiceApi'
import { serviceGroups } from '../../data/customerService'
import { addConversation, allConversations, conversationSummaryResponse } from '../../world/conversations'
import { defineService, ok, errorResponse } from '../service'

export default defineService('message', (app, db) => {
  app.post('/message/process/auth/runtime/createSingleCustomServiceMessageSession', async (c) => {
    const { parentSessionId, businessId, targetSessionName } = await c.req.json<ServiceSessionRequest>()
    const group = db(serviceGroups).find(({ csSessionId }) => csSessionId === parentSessionId)
    if (!group) return errorResponse(404, '客服会话不存在')

    const { identityId } = c.var.user
    const sessionId = `${parentSessionId}-${identityId}`
    const details = {
      sessionId,
      sessionName: targetSessionName,
      businessId,
      memberIds: [identityId, group.agentId],
    }
    const conversation =
      allConversations(db).find((known) => known.sessionId === sessionId) ??
      addConversation(db, { sessionType: '2', ...details })
    return ok(conversationSummaryResponse(db, conversation, identityId))
  })
})
