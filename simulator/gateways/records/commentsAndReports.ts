// Records that users write about another record or about a target (a goal): comments, summaries, reports, and
// dispatches (work that they assign to others).
import type { RecordReportRow } from '@/quorixMobile/foundation/types/report'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { findPerson } from '../../world/people'
import { findTarget, rootTargetOf } from '../../world/targets'
import type { Db } from '../service'
import { findRecord, liveRecordsOf, menuOf, titleOf } from './recordStore'

/**
 * Returns what users have written about a record or a target (a goal), newest first. Returns an empty list if
 * this unit has no such record or target.
 */
export function commentsAndReportsOn(db: Db, recordOrTargetId: string, menuIds: string[]): StoredRecord[] {
  if (!findTarget(db, recordOrTargetId) && !findRecord(db, recordOrTargetId)) return []
  return menuIds
    .flatMap((menuId) => liveRecordsOf(db, menuId))
    .filter(({ parentId, targetId }) => parentId === recordOrTargetId || targetId === recordOrTargetId)
    .sort((a, b) => (b.createDate ?? '').localeCompare(a.createDate ?? ''))
}

/** Returns a comment, summary, report or dispatch in the format of the responses. */
export function commentOrReportResponse(db: Db, entry: StoredRecord): RecordReportRow {
  const author = findPerson(db.everywhere, entry.identityId)
  const target = findTarget(db, entry.targetId)
  const parent = findRecord(db, entry.parentId ?? (target && rootTargetOf(db, target).businessId) ?? '')
  const pairs = menuOf(db, entry.menuId)
    .form.list.filter(({ options }) => !options.hidden)
    .map(({ name, model }) => ({ key: name, value: entry.texts[model] }))
    .filter(({ value }) => value)
  return {
    businessId: entry.id,
    menuId: entry.menuId,
    identityId: entry.identityId,
    identityName: author?.realName,
    identityPhoto: author?.userPhoto,
    reportTime: entry.createDate,
    reportContent: titleOf(db, entry),
    formDataJson: JSON.stringify(pairs),
    relationBusinessName: parent && titleOf(db, parent),
  }
}
