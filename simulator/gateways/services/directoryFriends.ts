// The friends of a user in one of the unit's directories, for example the alumni directory.
import type { DirectoryFriend, FriendApply, FriendQuery } from '@/mobile/api/contactFriendApi'
import type { Friendship } from '@/quorixMobile/membership/api/nonStaffApi'
import { directoryApplies, directoryFriendships, type DirectoryFriendship } from '../../data/alumni/friends'
import { newId } from '../../world/db'
import { personOf } from '../../world/people'
import { identitiesOfUser } from '../../world/roster'
import { defineService, ok, errorResponse } from '../service'

const FRIEND = '/basic/auth/contacts/friend'
const ANSWERED = '2'

export default defineService('units', (app, db) => {
  /** Returns the person with this user id. Undefined if the user's account no longer exists. */
  function memberOf(userId: string) {
    const [identity] = identitiesOfUser(db, userId)
    return identity && personOf(db, identity)
  }

  app.post(`${FRIEND}/queryMyFriendList`, async (c) => {
    const { businessCategoryId } = await c.req.json<FriendQuery>()
    const own = db(directoryFriendships).filter(
      (one) => one.businessCategoryId === businessCategoryId && one.userId === c.var.user.userId,
    )
    return ok(
      own.map(({ friendUserId }): DirectoryFriend => {
        const { identityId, realName, userPhoto } = memberOf(friendUserId) ?? {}
        return { friendUserId, identityId, friendUserName: realName, photo: userPhoto }
      }),
    )
  })

  app.post(`${FRIEND}/queryApplyList`, async (c) => {
    const { businessCategoryId } = await c.req.json<FriendQuery>()
    const { userId } = c.var.user
    const own = db(directoryApplies).filter(
      (one) =>
        one.businessCategoryId === businessCategoryId && [one.toUserId, one.applyUserId].includes(userId),
    )
    return ok(
      own.map(({ applyId, applyUserId, friendStatus }): FriendApply => {
        const { identityId, realName, userPhoto } = memberOf(applyUserId) ?? {}
        return {
          applyId,
          applyUserId,
          friendStatus,
          identityId,
          applyUserName: realName,
          applyUserPhoto: userPhoto,
        }
      }),
    )
  })

  app.post(`${FRIEND}/apply`, async (c) => {
    const { businessCategoryId, friendUserId = '' } = await c.req.json<Friendship>()
    const { userId } = c.var.user
    const isSame = (one: { applyUserId: string; toUserId: string }) =>
      one.applyUserId === userId && one.toUserId === friendUserId
    const isWaiting = db(directoryApplies).some((one) => isSame(one) && one.friendStatus !== ANSWERED)
    if (isWaiting) return errorResponse(400, '已提交过申请，请等待对方处理')
    db(directoryApplies).push({
      applyId: newId(db, 'apply'),
      businessCategoryId,
      applyUserId: userId,
      toUserId: friendUserId,
      friendStatus: '1',
    })
    return ok()
  })

  app.post(`${FRIEND}/remove`, async (c) => {
    const { businessCategoryId, friendUserId } = await c.req.json<Friendship>()
    const { userId } = c.var.user
    const isBetweenThem = (one: DirectoryFriendship) =>
      one.businessCategoryId === businessCategoryId &&
      [one.userId, one.friendUserId].sort().join() === [userId, friendUserId].sort().join()
    const friendships = db(directoryFriendships)
    friendships.splice(0, Infinity, ...friendships.filter((one) => !isBetweenThem(one)))
    return ok()
  })

  app.post(`${FRIEND}/accept`, async (c) => {
    const { applyId } = await c.req.json<{ applyId: string }>()
    const { userId } = c.var.user
    const apply = db(directoryApplies).find((one) => one.applyId === applyId && one.toUserId === userId)
    if (!apply) return errorResponse(400, '好友申请不存在')
    if (apply.friendStatus === ANSWERED) return errorResponse(400, '该申请已处理')
    apply.friendStatus = ANSWERED
    const { businessCategoryId, applyUserId } = apply
    db(directoryFriendships).push(
      { businessCategoryId, userId, friendUserId: applyUserId },
      { businessCategoryId, userId: applyUserId, friendUserId: userId },
    )
    return ok()
  })
})
