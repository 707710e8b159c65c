// The labels of all menus, and the label that each user has used last in each menu.
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { labels } from '../../data/menus/customers'
import type { Person } from '../../world/people'
import type { Db } from '../service'

const lastUsed: Record<string, string | undefined> = {}
const placeOf = (user: Person, menuId: string) => `${user.identityId}/${menuId}`

export const labelsOf = (db: Db, menuId: string): { labelId: string; labelName: string; menuId: string }[] =>
  db(labels).filter((label) => label.menuId === menuId)

export const lastUsedLabel = (db: Db, user: Person, menuId: string) =>
  labelsOf(db, menuId).find(({ labelId }) => labelId === db(lastUsed)[placeOf(user, menuId)])

/**
 * Stores the label by which the user has just filtered a list. An empty label means 全部 (all). If the query
 * has no label, nothing is stored, because the user has not chosen anything.
 */
export function noteUsedLabel(db: Db, user: Person, { menuId, labelId }: BusinessListQuery): void {
  if (menuId && labelId !== undefined) db(lastUsed)[placeOf(user, menuId)] = labelId
}
