// Which units a user follows. The registry and the personal service answer from this one list.
import type { Db } from './db'
import { ALUMNI, SECOND_COMPANY } from './units'

const follows: Record<string, string[]> = {
  'user-wangfang': [SECOND_COMPANY, ALUMNI],
  // As many as make several pages.
  'user-liqiang': Array.from({ length: 45 }, (_, index) => `linked-${index + 1}`),
}

/** The newest comes first. */
export const followedUnitIds = (db: Db, userId: string) => db(follows)[userId] ?? []

export function setFollowing(db: Db, userId: string, enterpriseId: string, isFollowing: boolean): void {
  const others = followedUnitIds(db, userId).filter((id) => id !== enterpriseId)
  db(follows)[userId] = isFollowing ? [enterpriseId, ...others] : others
}
