import type { OrganUserRecord } from '@/common/types/organs'
import { memberDetails } from '../data/organDetails'
import { findUser } from '../world/roster'
import type { Identity } from '../world/types'
import type { Db } from './service'

/**
 * Stores the details that an administrator has entered about a member. Used for members who have applied, and
 * for members whom an administrator has added.
 */
export function enterDetails(db: Db, identity: Identity, entered: OrganUserRecord): void {
  const { userName, userSex, postId, idCard, email, postType } = entered
  const user = findUser(db.everywhere, identity.userId)
  if (user && userName?.trim()) user.realName = userName.trim()
  // Converts the sex to text, because it can be sent as a number. The check below would treat the number 0 as
  // missing.
  const sex = String(userSex ?? '')
  if (user && sex) user.userSexName = sex === '1' ? '男' : '女'
  identity.postId = postId
  db(memberDetails)[identity.identityId] = { idCard, email, postType }
}
