// Finds the targets for the target list. Some targets are not in this list, and are only shown in a tree.
import { categoryMenus } from '../../data/workCategories'
import { DEFAULT_IDENTITY } from '../../world/people'
import { addTarget, targetsOf } from '../../world/targets'
import { COMPANY } from '../../world/units'
import type { Target } from '../../world/workTypes'
import { isSample, liveRecordsOf, titleOf } from '../records/recordStore'
import type { Db } from '../service'

/**
 * Creates a target for each new record in the menus of the work categories. This is necessary because the
 * button "创建目标" (create a target) only saves a record.
 */
function adoptNewRecords(db: Db) {
  const menuIds = new Set(categoryMenus.flatMap((bound) => bound.menuIds))
  const adopted = new Set(targetsOf(db).map(({ businessId }) => businessId))
  for (const record of [...menuIds].flatMap((menuId) => liveRecordsOf(db, menuId)))
    if (!isSample(record.menuId, record.id) && !adopted.has(record.id))
      addTarget(db, {
        enterpriseId: COMPANY,
        itemName: titleOf(db, record),
        identityId: record.identityId ?? DEFAULT_IDENTITY,
        businessId: record.id,
        createDate: record.createDate,
        isListed: true,
      })
}

/** Returns the targets of the target list, newest first. */
export function syncTargetListWithRecords(db: Db): Target[] {
  if (db.enterpriseId !== COMPANY) return []
  adoptNewRecords(db)
  return targetsOf(db)
    .filter(({ isListed }) => isListed)
    .sort((a, b) => b.createDate.localeCompare(a.createDate))
}
