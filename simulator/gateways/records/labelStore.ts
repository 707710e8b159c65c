// The labels of all menus, and which of them each user has looked at last.
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { labels } from '../../data/menus/customers'
import type { Person } from '../../world/people'
import type { Db } from '../service'

const lastUsed: Record<string, string | undefined> = {}
const placeOf = (user: Person, menuId: string) => `${user.identityId}/${menuId}`

export const labelsOf = (db: Db, menuId: string) => db(labels).filter((label) => label.menuId === menuId)

export const lastUsedLabel = (db: Db, user: Person, menuId: string) =>
  labelsOf(db, menuId).find(({ labelId }) => labelId === db(lastUsed)[placeOf(user, menuId)])

/** A query that names no label says nothing about the user's habits; an empty one means 全部. */
export function noteUsedLabel(db: Db, user: Person, { menuId, labelId }: BusinessListQuery) {
  if (menuId && labelId !== undefined) db(lastUsed)[placeOf(user, menuId)] = labelId
}
