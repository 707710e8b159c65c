// The conversations of the user who has sent the request, page by page.
import type { SessionQuery } from '@/mobile/api/messageCenterApi'
import { sessionsWithoutMembers } from '../../data/sessionsWithoutMembers'
import { allConversations, conversationSummaryResponse } from '../../world/conversations'
import { DEFAULT_IDENTITY, findPerson } from '../../world/people'
import { findTask } from '../../world/tasks'
import { defineService, ok, pageOf } from '../service'

export default defineService('message', (app, db) => {
  app.post('/message/center/auth/query/session/listByPage', async (c) => {
    const { sessionType } = await c.req.json<SessionQuery>()
    const { identityId } = c.var.user
    const own = allConversations(db).filter(
      (one) => one.memberIds.includes(identityId) && (!sessionType || one.sessionType === sessionType),
    )
    const fixed = identityId === DEFAULT_IDENTITY ? db(sessionsWithoutMembers) : []
    const rows = own.map((conversation) => {
      const { memberIds, taskId } = conversation
      const other = findPerson(
        db,
        memberIds.find((id) => id !== identityId),
      )
      const taskTitle = findTask(db, taskId ?? '')?.taskTitle
      return {
        ...conversationSummaryResponse(db, conversation, identityId),
        targetEnterpriseName: other?.enterpriseName,
        businessArgs: taskTitle && JSON.stringify({ taskTitle }),
      }
    })
    const others = fixed.filter((one) => !sessionType || one.sessionType === sessionType)
    const { list, pageNum, pages } = pageOf(c, [...rows, ...others])
    return ok({ list, pageNum, pages })
  })
})
