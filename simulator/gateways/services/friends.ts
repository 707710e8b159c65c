import { applyAsFriend, areFriends, endFriendship } from '../../world/friends'
import { findIdentity, findUser } from '../../world/roster'
import { defineService, ok, refuse } from '../service'

const FRIEND = '/registry/auth/friend'

export default defineService('registry', (app, db) => {
  app.get(`${FRIEND}/isAlreadyFriendRelationByIdentityId/:identityId`, (c) => {
    const { userId } = findIdentity(db, c.req.param('identityId')) ?? {}
    return ok(userId !== undefined && areFriends(db, c.var.user.userId, userId))
  })

  app.post(`${FRIEND}/apply/create`, async (c) => {
    const { friendUserId } = await c.req.json<{ friendUserId: string }>()
    if (!findUser(db, friendUserId)) return refuse(400, '用户不存在')
    if (areFriends(db, c.var.user.userId, friendUserId)) return refuse(400, '你们已经是好友')
    return ok(applyAsFriend(db, c.var.user.userId, friendUserId))
  })

  app.delete(`${FRIEND}/disbandFriend/:userId`, (c) =>
    ok(endFriendship(db, c.var.user.userId, c.req.param('userId'))),
  )
})
