import { invitations, type Invitation } from '../../data/invitations'
import { ensureUnitMember } from '../../world/membership'
import { findOrgan, pathNameOf } from '../../world/organs'
import { identitiesOfUser } from '../../world/roster'
import { defineService, ok, Refused, type Db } from '../service'

function storeDecision(db: Db, inviteId: string, userId: string, verdict: Partial<Invitation>) {
  const invitation = db(invitations).find((one) => one.inviteId === inviteId && one.userId === userId)
  if (!invitation) throw new Refused(400, '邀请不存在')
  if (invitation.answer) throw new Refused(400, '邀请已处理')
  Object.assign(invitation, verdict)
  const { enterpriseId, organId } = invitation
  if (verdict.answer !== 'refused')
    ensureUnitMember(db.everywhere, { userId, enterpriseId, organIds: [organId] })
  return ok()
}

// Also accepts people who are not members of this unit, because an invited user may belong to another unit,
// or to none.
export default defineService(
  'units',
  (app, db) => {
    app.post('/basic/auth/user/invite/accept', async (c) => {
      const { inviteId } = await c.req.json<{ inviteId: string }>()
      return storeDecision(db, inviteId, c.var.user.userId, { answer: 'accepted' })
    })
    app.post('/basic/auth/user/invite/refuse', async (c) => {
      const { inviteId, refuseReason } = await c.req.json<{ inviteId: string; refuseReason: string }>()
      return storeDecision(db, inviteId, c.var.user.userId, { answer: 'refused', refuseReason })
    })
    app.post('/personal/auth/enterprise/invite/confirmInvite/:id', (c) =>
      storeDecision(db, c.req.param('id'), c.var.user.userId, { answer: 'seen' }),
    )

    // Returns the user's identities in a unit. The address book needs them for the card of this unit.
    app.post('/basic/auth/user/contacts/enterprise/binding', async (c) => {
      const { enterpriseId, userId } = await c.req.json<{ enterpriseId: string; userId: string }>()
      const own = identitiesOfUser(db.everywhere, userId).filter((one) => one.enterpriseId === enterpriseId)
      return ok(
        own.map(({ identityId, organIds: [organId] }) => ({
          identityId,
          enterpriseId,
          dataSourceName: '工作人员',
          organId,
          organName: findOrgan(db.everywhere, organId)?.organName,
          organPath: pathNameOf(db.everywhere, organId),
        })),
      )
    })
  },
  { isOpenToNonMembers: true },
)
