// Whoever is taken into a unit or refused, by whichever way an administrator decides.
import type { OrganUserRecord } from '@/common/types/organs'
import { APPROVED, joinRequests, WAITING } from '../data/joinApplications'
import { unboundMembers } from '../data/unboundMembers'
import { takeIn } from '../world/membership'
import { findOrgan, pathNameOf } from '../world/organs'
import { Refused, type Db } from './service'

/** Only once. */
export function decide(db: Db, applyId: string, applyStatus: string) {
  const request = db(joinRequests).find(({ id }) => id === applyId)
  if (request?.applyStatus !== WAITING) throw new Refused(400, '申请已处理')
  request.applyStatus = applyStatus
  return request
}

/** The reviewer may have chosen another place than the applicant. */
export function accept(db: Db, applyId: string, { organId, postId }: OrganUserRecord = {}) {
  const { userId, enterpriseId, ...request } = decide(db, applyId, APPROVED)
  const organ = findOrgan(db.everywhere, organId ?? '') ?? findOrgan(db.everywhere, request.organId)
  takeIn(db.everywhere, { userId, enterpriseId, postId, ...(organ && { organIds: [organ.organId] }) })
}

/** Of a member whom the unit keeps on file without an account. */
export function unboundRecord(db: Db, id: string): OrganUserRecord | undefined {
  const member = db(unboundMembers).find((one) => one.id === id && one.enterpriseId === db.enterpriseId)
  return (
    member && {
      ...member,
      identityId: id,
      organName: findOrgan(db, member.organId)?.organName,
      organPathName: pathNameOf(db, member.organId),
    }
  )
}
