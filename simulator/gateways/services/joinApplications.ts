import { pageTextsOf } from '../../data/listedUnits'
import { findUnit } from '../../world/units'
import { joinOrApply, isMember, findOrCreateReviewChat } from '../joining'
import { defineService, ok, errorResponse } from '../service'

interface Application {
  enterpriseId: string
  organId: string
  userPostTypeId: string
  applyReason?: string
  customArgs?: string
}

export default defineService(
  'units',
  (app, db) => {
    app.post('/basic/auth/user/apply', async (c) => {
      const { userId } = c.var.user
      const application = await c.req.json<Application>()
      if (isMember(db, userId, application.enterpriseId)) return errorResponse(206, '你已存在该组织中')
      return ok({ identityId: joinOrApply(db, { ...application, userId }) })
    })

    // This path accepts requests without a token, because users open it with an invitation link. So the
    // handler itself rejects users who are not signed in.
    app.post('/basic/unauth/user/apply/autonomyInvite', async (c) => {
      const user = c.get('user')
      if (!user) return errorResponse(203, 'Token无效')
      const application = await c.req.json<Application>()
      if (isMember(db, user.userId, application.enterpriseId)) return errorResponse(206, '你已存在该组织中')
      // The `userId` in the request belongs to the person who has sent the invitation. The stored application
      // needs the id of the applicant instead.
      joinOrApply(db, { ...application, userId: user.userId })
      return ok()
    })

    app.post('/basic/auth/user/apply/queryAuditGroupSession/:id', (c) =>
      ok(findOrCreateReviewChat(db, c.req.param('id'), c.var.user.identityId)),
    )

    app.get('/basic/unauth/enterprise/getEnterpriseShowConfig/:id', (c) => {
      const unit = findUnit(db, c.req.param('id'))
      return ok(unit && JSON.stringify({ invitePage: pageTextsOf[unit.kind].invitePage }))
    })
  },
  { isOpenToNonMembers: true },
)
