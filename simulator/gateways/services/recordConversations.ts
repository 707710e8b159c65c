// The user's conversations about a record, a target (a goal) or a task. The conversation with the latest
// message is first.
import {
  addConversation,
  addMessage,
  allConversations,
  conversationSummaryResponse,
} from '../../world/conversations'
import { defineService, ok } from '../service'

interface TextMessage {
  taskId?: string
  /** The id of the target that the message is about. */
  businessId?: string
  sessionName: string
  /** The identity ids of the people who receive the message. */
  identityIds: string[]
  content: string
}

export default defineService('message', (app, db) => {
  for (const [subject, key] of Object.entries({ business: 'businessId', task: 'taskId' } as const))
    app.get(`/message/center/auth/query/session/list/${subject}/:id`, (c) => {
      const { identityId } = c.var.user
      const sessions = allConversations(db)
        .filter((session) => session[key] === c.req.param('id') && session.memberIds.includes(identityId))
        .map((conversation) => conversationSummaryResponse(db, conversation, identityId))
      return ok(sessions.sort((a, b) => b.lastestMessageTime.localeCompare(a.lastestMessageTime)))
    })

  // Only the simulated native app sends this request, from its own chat. The first message creates the
  // conversation.
  app.post('/message/process/auth/runtime/sendText', async (c) => {
    const { taskId, businessId, sessionName, identityIds, content } = await c.req.json<TextMessage>()
    const { identityId } = c.var.user
    const memberIds = [...new Set([identityId, ...identityIds])]
    const conversation =
      allConversations(db).find((session) =>
        taskId ? session.taskId === taskId : session.businessId === businessId,
      ) ?? addConversation(db, { sessionType: '4', sessionName, memberIds, taskId, businessId })
    addMessage(conversation, identityId, content)
    return ok(true)
  })
})
