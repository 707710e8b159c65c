// The units that each user follows. The registry and the personal service both use this list.
import type { Db } from './db'
import { ALUMNI, SECOND_COMPANY } from './units'

const follows: Record<string, string[]> = {
  'user-wangfang': [SECOND_COMPANY, ALUMNI],
  // This user follows so many units that the list has several pages.
  'user-liqiang': Array.from({ length: 45 }, (_, index) => `linked-${index + 1}`),
}

/** Returns the ids of the units that a user follows. The unit that was followed last comes first. */
export const followedUnitIds = (db: Db, userId: string): string[] => db(follows)[userId] ?? []

export function setFollowing(db: Db, userId: string, enterpriseId: string, isFollowing: boolean): void {
  const others = followedUnitIds(db, userId).filter((id) => id !== enterpriseId)
  db(follows)[userId] = isFollowing ? [enterpriseId, ...others] : others
}
