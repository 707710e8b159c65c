// What the alumni directory knows of one person or organisation.
import { alumni, alumnusIdOf } from '../../../data/alumni/members'
import { findOrgan } from '../../../world/organs'
import type { Person } from '../../../world/people'
import { findIdentity } from '../../../world/roster'
import { NON_STAFF } from '../../../world/types'
import { isDirectoryFriend } from '../../alumniRecords'
import type { Db } from '../../service'
import type { ModelCommand } from '../commands'

/** Nobody may write to them. */
const SILENT = ['identity-nine']

function personInfo(db: Db, { targetIdentityId }: { targetIdentityId: string }, { userId }: Person) {
  const alumnus = db(alumni).find(({ identityId }) => identityId === targetIdentityId)
  if (!alumnus) return null
  return {
    userId: alumnus.userId,
    userName: alumnus.name,
    businessId: alumnusIdOf(targetIdentityId),
    detailStyleId: 'style-alumnus',
    self: alumnus.userId === userId,
    friend: isDirectoryFriend(db, userId, alumnus.userId),
    allowSendMessage: !SILENT.includes(targetIdentityId),
    identityType: findIdentity(db, targetIdentityId)?.isInactive ? '4' : '1',
  }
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
} satisfies Record<string, ModelCommand<never>>
