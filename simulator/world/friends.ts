// The registry's friends: user beside user, whatever their units. A unit's directories have friends of their own.
import type { Db } from './db'

type Pair = [userId: string, otherId: string]

const friendships: Pair[] = [
  ['user-wangfang', 'user-liqiang'],
  ['user-wangfang', 'user-sunyue'],
  ['user-zhaolei', 'user-zhouwen'],
]

/** From the applicant to the one who has yet to answer. */
const applications: Pair[] = []

export const friendIdsOf = (db: Db, userId: string) =>
  db(friendships).flatMap(([one, other]) => (one === userId ? other : other === userId ? one : []))

export const areFriends = (db: Db, userId: string, otherId: string) =>
  friendIdsOf(db, userId).includes(otherId)

export const friendApplicationsTo = (db: Db, userId: string) =>
  db(applications).flatMap(([applicant, asked]) => (asked === userId ? applicant : []))

export function applyAsFriend(db: Db, userId: string, friendUserId: string): void {
  if (!friendApplicationsTo(db, friendUserId).includes(userId)) db(applications).push([userId, friendUserId])
}

export function endFriendship(db: Db, userId: string, otherId: string): void {
  const all = db(friendships)
  const at = all.findIndex((pair) => pair.includes(userId) && pair.includes(otherId))
  if (at >= 0) all.splice(at, 1)
}
