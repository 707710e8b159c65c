// What the alumni directory knows of one person or organisation, and how it invites others.
import { CATEGORY, directoryFriendships } from '../../../data/alumni/friends'
import { alumni, alumnusIdOf } from '../../../data/alumni/members'
import { findOrgan } from '../../../world/organs'
import { findPerson, type Person } from '../../../world/people'
import { findIdentity } from '../../../world/roster'
import { NON_STAFF } from '../../../world/types'
import { findUnit } from '../../../world/units'
import type { Db } from '../../service'
import type { ModelCommand } from '../commands'

/** Nobody may write to them. */
const SILENT = ['identity-nine']

function personInfo(db: Db, { targetIdentityId }: { targetIdentityId: string }, { userId }: Person) {
  const alumnus = db(alumni).find(({ identityId }) => identityId === targetIdentityId)
  if (!alumnus) return null
  const isFriend = db(directoryFriendships).some(
    (one) =>
      one.businessCategoryId === CATEGORY && one.userId === userId && one.friendUserId === alumnus.userId,
  )
  return {
    userId: alumnus.userId,
    userName: alumnus.name,
    businessId: alumnusIdOf(targetIdentityId),
    detailStyleId: 'style-alumnus',
    self: alumnus.userId === userId,
    friend: isFriend,
    allowSendMessage: !SILENT.includes(targetIdentityId),
    identityType: findIdentity(db, targetIdentityId)?.isInactive ? '4' : '1',
  }
}

interface InvitationQuery {
  modelId: string
  enterpriseId: string
  organId?: string
  inviteUserName?: string
}

export default {
  alumnusRecord: personInfo,
  alumnusApplicant: personInfo,

  '1006': (db, { targetOrganId }: { targetOrganId: string }) => {
    const organ = findOrgan(db, targetOrganId)
    if (organ?.dataSource !== NON_STAFF) return null
    return {
      organId: organ.organId,
      businessId: organ.organId,
      organDetailsStyleId: 'style-alumni-organ',
      organSpaceFlag: '1',
      // A school has none of its own.
      organSpaceId: findOrgan(db, organ.parentId)?.dataSource === NON_STAFF ? 'style-alumni-space' : '',
    }
  },

  '1002': (db, { modelId, enterpriseId, organId, inviteUserName }: InvitationQuery, user) => {
    if (modelId !== 'model-alumni-invitation') return null
    const place = [findUnit(db, enterpriseId)?.enterpriseName, findOrgan(db, organId)?.organName].join('')
    const greeting = inviteUserName ? `${inviteUserName}，` : ''
    return {
      enterpriseId,
      organId,
      inviterId: findPerson(db, user.identityId)?.identityId,
      config: {
        inviteTitle: `${greeting}${user.realName}邀请你加入${place}`,
        inviteDesc: '找到老同学，参加校友活动，第一时间了解母校动态。',
        invitePhoto: 'site-campus',
      },
    }
  },
} satisfies Record<string, ModelCommand<never>>
