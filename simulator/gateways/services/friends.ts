import type { FriendUser } from '@/smallModules/api/friendsApi'
import * as friends from '../../world/friends'
import { personOf } from '../../world/people'
import { findIdentity, findUser, identitiesOfUser } from '../../world/roster'
import { defineService, ok, errorResponse, type Db } from '../service'

const FRIEND = '/registry/auth/friend'

/**
 * Returns the data of a user that other users can see. If the user belongs to several units, the data of the
 * first unit are used.
 */
function publicPerson(db: Db, userId: string) {
  const [identity] = identitiesOfUser(db, userId)
  return identity && personOf(db, identity)
}

export default defineService('registry', (app, db) => {
  app.get(`${FRIEND}/getMyFriendUserList`, (c) =>
    ok(
      friends
        .friendIdsOf(db, c.var.user.userId)
        .flatMap((friendUserId): (FriendUser & { friendIdentityPhoto?: string })[] => {
          const friend = publicPerson(db, friendUserId)
          if (!friend) return []
          return [
            {
              friendUserId,
              friendUserName: friend.realName,
              friendIdentityId: friend.identityId,
              photo: friend.userPhoto,
              friendIdentityPhoto: friend.userPhoto,
              enterpriseId: friend.enterpriseId,
              enterpriseName: friend.enterpriseName,
            },
          ]
        }),
    ),
  )

  app.get(`${FRIEND}/isAlreadyFriendRelationByIdentityId/:identityId`, (c) => {
    const { userId } = findIdentity(db, c.req.param('identityId')) ?? {}
    return ok(userId !== undefined && friends.areFriends(db, c.var.user.userId, userId))
  })

  app.delete(`${FRIEND}/disbandFriend/:userId`, (c) =>
    ok(friends.endFriendship(db, c.var.user.userId, c.req.param('userId'))),
  )

  app.post(`${FRIEND}/apply/create`, async (c) => {
    const { friendUserId } = await c.req.json<{ friendUserId: string }>()
    if (!findUser(db, friendUserId)) return errorResponse(400, '用户不存在')
    if (friends.areFriends(db, c.var.user.userId, friendUserId)) return errorResponse(400, '你们已经是好友')
    return ok(friends.applyAsFriend(db, c.var.user.userId, friendUserId))
  })

  app.get(`${FRIEND}/apply/getFriendApplyList`, (c) => {
    const list = friends.friendApplicationsInvolving(db, c.var.user.userId).map((application) => {
      const [applicant, target] = [application.applyUserId, application.targetUserId].map((userId) =>
        publicPerson(db, userId),
      )
      return {
        ...application,
        applyUserName: applicant?.realName,
        applyUserPhoto: applicant?.userPhoto,
        targetUserName: target?.realName,
        targetUserPhoto: target?.userPhoto,
      }
    })
    return ok({ list, total: list.length })
  })

  type Step = (application: friends.FriendApplication) => void
  const steps: Record<string, { by: 'applyUserId' | 'targetUserId' | undefined; run: Step }> = {
    accept: { by: 'targetUserId', run: (one) => friends.answerApplication(db, one, '1') },
    refuse: { by: 'targetUserId', run: (one) => friends.answerApplication(db, one, '2') },
    revoke: { by: 'applyUserId', run: (one) => friends.removeApplication(db, one) },
    remove: { by: undefined, run: (one) => friends.removeApplication(db, one) },
  }

  app.post(`${FRIEND}/apply/:step/:id`, (c) => {
    const { userId } = c.var.user
    const { by, run } = steps[c.req.param('step')] ?? {}
    const application = friends
      .friendApplicationsInvolving(db, userId)
      .find(({ id }) => id === c.req.param('id'))
    if (!run || !application || (by && application[by] !== userId))
      return errorResponse(400, '好友申请不存在')
    if (by && application.applyStatus !== '0') return errorResponse(400, '该申请已处理')
    return ok(run(application))
  })
})
