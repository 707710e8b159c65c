import { allConversations, conversationAnswer } from '../../world/conversations'
import { defineService, ok } from '../service'

export default defineService('message', (app, db) => {
  app.get('/message/process/auth/query/session/list', (c) => {
    const { identityId } = c.var.user
    const own = allConversations(db).filter(
      ({ sessionType, memberIds }) =>
        sessionType === c.req.query('sessionType') && memberIds.includes(identityId),
    )
    return ok(own.map((conversation) => conversationAnswer(db, conversation, identityId)))
  })
})
