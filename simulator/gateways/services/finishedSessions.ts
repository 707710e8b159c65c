import { findConversation } from '../../world/conversations'
import { defineService, ok } from '../service'

export default defineService('message', (app, db) => {
  app.post('/message/process/auth/runtime/session/status/finished/:sessionId', (c) => {
    const conversation = findConversation(db, c.req.param('sessionId'))
    if (conversation) conversation.isFinished = true
    return ok()
  })
})
