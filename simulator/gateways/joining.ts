// Applications to join a unit, from the units' side and from the applicants'.
import {
  APPROVED,
  joinRequests,
  unitsWithoutReview,
  WAITING,
  type JoinRequest,
} from '../data/joinApplications'
import { timeText } from '../world/clock'
import { addConversation, conversationAnswer, findConversation } from '../world/conversations'
import { newId } from '../world/db'
import { takeIn } from '../world/membership'
import { organOrRoot } from '../world/organs'
import { findPostType } from '../world/postTypes'
import { findUser, identitiesOfUnit, identitiesOfUser } from '../world/roster'
import { findUnit } from '../world/units'
import type { Db } from './service'

export const namesOfRequest = (db: Db, { organId, userPostTypeId, enterpriseId }: JoinRequest) => ({
  enterpriseName: findUnit(db, enterpriseId)?.enterpriseName,
  organName: organOrRoot(db.everywhere, organId)?.organName,
  userPostTypeName: findPostType(db.everywhere, userPostTypeId)?.postTypeName,
})

/** Stores an application. A unit without a review takes the applicant in at once, and their identity is handed back. */
export function apply(db: Db, request: Omit<JoinRequest, 'id' | 'applyTime' | 'applyStatus'>) {
  const { userId, enterpriseId, organId } = request
  const isAutomatic = unitsWithoutReview.includes(enterpriseId)
  const applyStatus = isAutomatic ? APPROVED : WAITING
  db(joinRequests).unshift({ ...request, id: newId(db, 'join'), applyTime: timeText(), applyStatus })
  if (!isAutomatic) return undefined
  const organ = organOrRoot(db.everywhere, organId)
  const organIds = organ && { organIds: [organ.organId] }
  return takeIn(db.everywhere, { userId, enterpriseId, ...organIds }).identityId
}

export const isMember = (db: Db, userId: string, enterpriseId: string) =>
  identitiesOfUser(db.everywhere, userId).some((identity) => identity.enterpriseId === enterpriseId)

/** The chat of the applicant with the unit's administrators; none once the application has been examined. */
export function reviewChat(db: Db, requestId: string, readerId: string) {
  const request = db(joinRequests).find(({ id }) => id === requestId)
  if (request?.applyStatus !== WAITING) return undefined
  const admins = identitiesOfUnit(db.everywhere, request.enterpriseId).filter(({ role }) => role === 'admin')
  const conversation =
    findConversation(db, request.sessionId) ??
    addConversation(db, {
      sessionType: '2',
      sessionName: `${findUnit(db, request.enterpriseId)?.enterpriseName}审核群`,
      memberIds: [readerId, ...admins.map(({ identityId }) => identityId)],
    })
  request.sessionId = conversation.sessionId
  return conversationAnswer(db, conversation, readerId)
}

/** Who waits for a unit's administrators, each as the app hands them to the page that takes them in. */
export const waitingApplicants = (db: Db, enterpriseId: string) =>
  db(joinRequests)
    .filter((request) => request.enterpriseId === enterpriseId && request.applyStatus === WAITING)
    .map((request) => {
      const { id, userId, organId, userPostTypeId, applyTime } = request
      const { realName, mobile, idCard, userSexName } = findUser(db.everywhere, userId) ?? {}
      const [applicant] = identitiesOfUser(db.everywhere, userId)
      const detail = {
        ...{ applyId: id, userId, realName, mobile, idCard, enterpriseId, organId, userPostTypeId },
        ...(userSexName && { userSex: userSexName === '男' ? '1' : '0' }),
        ...namesOfRequest(db, request),
      }
      return { applyTime, detail, sessionId: reviewChat(db, id, applicant?.identityId ?? '')?.sessionId }
    })
