// Loads a single conversation, for the chat screen of the native app.
import { conversationSummaryResponse, findConversation } from '../../world/conversations'
import { defineService, ok, errorResponse } from '../service'

export default defineService('message', (app, db) => {
  app.get('/message/center/auth/query/session/getUserSession/:id', (c) => {
    const { identityId } = c.var.user
    const conversation = findConversation(db, c.req.param('id'))
    if (!conversation?.memberIds.includes(identityId)) return errorResponse(404, '会话不存在')
    return ok(conversationSummaryResponse(db, conversation, identityId))
  })
})
