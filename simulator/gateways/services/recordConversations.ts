// The conversations about a record or a task in which the user takes part, the liveliest first.
import { allConversations, conversationAnswer } from '../../world/conversations'
import { defineService, ok } from '../service'

export default defineService('message', (app, db) => {
  for (const [subject, key] of Object.entries({ business: 'businessId', task: 'taskId' } as const))
    app.get(`/message/center/auth/query/session/list/${subject}/:id`, (c) => {
      const { identityId } = c.var.user
      const sessions = allConversations(db)
        .filter((session) => session[key] === c.req.param('id') && session.memberIds.includes(identityId))
        .map((conversation) => conversationAnswer(db, conversation, identityId))
      return ok(sessions.sort((a, b) => b.lastestMessageTime.localeCompare(a.lastestMessageTime)))
    })
})
