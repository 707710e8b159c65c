// Applications to join a unit. The registry stores the applications of all units.
import type { OrganUserRecord } from '@/common/types/organs'
import { joinRequests } from '../../data/joinApplications'
import { findUser } from '../../world/roster'
import { accept } from '../joinReview'
import { defineService, ok } from '../service'

export default defineService('registry', (app, db) => {
  app.post('/registry/auth/enterprise/join/accept/:applyId', async (c) => {
    accept(db, c.req.param('applyId'), await c.req.json<OrganUserRecord>())
    return ok()
  })

  app.get('/registry/auth/user/apply/queryApplyDetailsById/:applyId', (c) => {
    const request = db(joinRequests).find(({ id }) => id === c.req.param('applyId'))
    const user = request && findUser(db, request.userId)
    return ok(
      request && {
        applyId: request.id,
        applyStatus: request.applyStatus,
        enterpriseId: request.enterpriseId,
        userId: request.userId,
        realName: user?.realName,
        mobile: user?.mobile,
        id_card: user?.idCard,
      },
    )
  })
})
