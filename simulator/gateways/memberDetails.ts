import type { OrganUserRecord } from '@/common/types/organs'
import { memberDetails } from '../data/organDetails'
import { findUser } from '../world/roster'
import type { Identity } from '../world/types'
import type { Db } from './service'

/** Keeps what an administrator has entered about a member, by whichever way the member came in. */
export function enterDetails(db: Db, identity: Identity, entered: OrganUserRecord) {
  const { userName, userSex, postId, idCard, email, postType } = entered
  const user = findUser(db.everywhere, identity.userId)
  if (user && userName?.trim()) user.realName = userName.trim()
  // The main module sends it as a number, of which 0 is a sex too.
  const sex = String(userSex ?? '')
  if (user && sex) user.userSexName = sex === '1' ? '男' : '女'
  identity.postId = postId
  db(memberDetails)[identity.identityId] = { idCard, email, postType }
}
