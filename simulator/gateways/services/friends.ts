import type { FriendUser } from '@/shell/api/friendsApi'
import { friendIdentities } from '../../data/friends'
import { findPerson } from '../../world/people'
import { defineService, ok } from '../service'

export default defineService('registry', (app, db) => {
  app.get('/registry/auth/friend/getMyFriendUserList', (c) => {
    const identityIds = db(friendIdentities)[c.var.user.userId] ?? []
    return ok(
      identityIds.flatMap((identityId): FriendUser[] => {
        const friend = findPerson(db, identityId)
        if (!friend) return []
        return [
          {
            friendUserId: friend.userId,
            friendUserName: friend.realName,
            friendIdentityId: identityId,
            friendIdentityPhoto: friend.userPhoto,
            enterpriseId: friend.enterpriseId,
            enterpriseName: friend.enterpriseName,
          },
        ]
      }),
    )
  })
})
