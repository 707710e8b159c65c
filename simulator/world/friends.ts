// The friends of each user in the registry. They can belong to different units. The directory of a unit, such
// as the alumni directory, has a separate list of friends.
import { newId, type Db } from './db'

type Pair = [userId: string, otherId: string]

const friendships: Pair[] = [
  ['user-wangfang', 'user-liqiang'],
  ['user-wangfang', 'user-sunyue'],
  ['user-wangfang', 'user-zhaolei'],
  ['user-wangfang', 'user-zhouwen'],
  ['user-zhaolei', 'user-zhouwen'],
]

export interface FriendApplication {
  id: string
  applyUserId: string
  targetUserId: string
  /** "0" while the other user has not decided yet, "1" if accepted, "2" if refused. */
  applyStatus: string
}

const applications: FriendApplication[] = [
  { id: 'apply-1', applyUserId: 'user-chenjie', targetUserId: 'user-wangfang', applyStatus: '0' },
  { id: 'apply-2', applyUserId: 'user-wuhao', targetUserId: 'user-wangfang', applyStatus: '0' },
  { id: 'apply-3', applyUserId: 'user-wangfang', targetUserId: 'user-zhangmin', applyStatus: '0' },
  { id: 'apply-4', applyUserId: 'user-sunyue', targetUserId: 'user-wangfang', applyStatus: '1' },
  { id: 'apply-5', applyUserId: 'user-wangfang', targetUserId: 'user-xuning', applyStatus: '2' },
]

export const friendIdsOf = (db: Db, userId: string): string[] =>
  db(friendships).flatMap(([one, other]) => (one === userId ? other : other === userId ? one : []))

export const areFriends = (db: Db, userId: string, otherId: string) =>
  friendIdsOf(db, userId).includes(otherId)

/** Returns the friend requests that a user has sent or received, newest first. */
export const friendApplicationsInvolving = (db: Db, userId: string): FriendApplication[] =>
  db(applications).filter((one) => [one.applyUserId, one.targetUserId].includes(userId))

export function applyAsFriend(db: Db, applyUserId: string, targetUserId: string): void {
  const isWaiting = db(applications).some(
    (one) => one.applyStatus === '0' && one.applyUserId === applyUserId && one.targetUserId === targetUserId,
  )
  const id = newId(db, 'apply')
  if (!isWaiting) db(applications).unshift({ id, applyUserId, targetUserId, applyStatus: '0' })
}

export function answerApplication(db: Db, application: FriendApplication, applyStatus: '1' | '2'): void {
  application.applyStatus = applyStatus
  const { applyUserId, targetUserId } = application
  if (applyStatus === '1' && !areFriends(db, applyUserId, targetUserId))
    db(friendships).push([applyUserId, targetUserId])
}

export function removeApplication(db: Db, application: FriendApplication): void {
  const all = db(applications)
  all.splice(all.indexOf(application), 1)
}

export function endFriendship(db: Db, userId: string, otherId: string): void {
  const all = db(friendships)
  const at = all.findIndex((pair) => pair.includes(userId) && pair.includes(otherId))
  if (at >= 0) all.splice(at, 1)
}
