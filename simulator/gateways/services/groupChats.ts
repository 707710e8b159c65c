import { allConversations, conversationSummaryResponse } from '../../world/conversations'
import type { Person } from '../../world/people'
import { defineService, ok } from '../service'

export default defineService('message', (app, db) => {
  const ownSessions = ({ identityId }: Person, type: unknown) =>
    allConversations(db)
      .filter(({ sessionType, memberIds }) => sessionType === String(type) && memberIds.includes(identityId))
      .map((conversation) => conversationSummaryResponse(db, conversation, identityId))

  app.get('/message/process/auth/query/session/list', (c) =>
    ok(ownSessions(c.var.user, c.req.query('sessionType'))),
  )

  app.post('/message/center/auth/query/session/list', async (c) => {
    const { sessionType } = await c.req.json<{ sessionType: number }>()
    return ok(ownSessions(c.var.user, sessionType))
  })
})
