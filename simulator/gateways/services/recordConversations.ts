// The conversations about a record in which the user takes part, the liveliest first.
import { allConversations, conversationAnswer } from '../../world/conversations'
import { defineService, ok } from '../service'

export default defineService('message', (app, db) => {
  app.get('/message/center/auth/query/session/list/business/:businessId', (c) => {
    const { identityId } = c.var.user
    const sessions = allConversations(db)
      .filter(
        ({ businessId, memberIds }) =>
          businessId === c.req.param('businessId') && memberIds.includes(identityId),
      )
      .map((conversation) => conversationAnswer(db, conversation, identityId))
    return ok(sessions.sort((a, b) => b.lastestMessageTime.localeCompare(a.lastestMessageTime)))
  })
})
