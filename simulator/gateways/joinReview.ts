// Whoever is taken into a unit or refused, by whichever way an administrator decides.
import type { OrganUserRecord } from '@/common/types/organs'
import { APPROVED, joinRequests, statusNames, WAITING } from '../data/joinApplications'
import { unboundMembers } from '../data/unboundMembers'
import { takeIn } from '../world/membership'
import { findOrgan, organOrRoot, pathNameOf } from '../world/organs'
import { enterDetails } from './memberDetails'
import { findRecord } from './records/recordStore'
import { Refused, type Db } from './service'

const requestOf = (db: Db, applyId: string) => db(joinRequests).find(({ id }) => id === applyId)

export const isWaiting = (db: Db, applyId: string) => requestOf(db, applyId)?.applyStatus === WAITING

/** Only once. */
export function decide(db: Db, applyId: string, applyStatus: string) {
  const request = requestOf(db, applyId)
  if (request?.applyStatus !== WAITING) throw new Refused(400, '申请已处理')
  request.applyStatus = applyStatus
  // The unit may keep a record of it, which shows what has become of it.
  const record = findRecord(db, applyId)
  if (record) record.values.input_status = record.texts.input_status = statusNames[applyStatus]
  return request
}

/** The reviewer may have chosen another place than the applicant, and have added to what is known of them. */
export function accept(db: Db, applyId: string, entered: OrganUserRecord = {}) {
  const { userId, enterpriseId, userPostTypeId, ...request } = decide(db, applyId, APPROVED)
  const organ = organOrRoot(db.everywhere, entered.organId || request.organId)
  const identity = takeIn(db.everywhere, {
    userId,
    enterpriseId,
    ...(organ && { organIds: [organ.organId] }),
  })
  enterDetails(db, identity, { postType: userPostTypeId, ...entered })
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
