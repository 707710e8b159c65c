// Records that are written on another record: its comments, summaries, reports and dispatches.
import type { RecordReportRow } from '@/quorixMobile/foundation/types/report'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { findPerson } from '../../world/people'
import type { Db } from '../service'
import { findRecord, liveRecordsOf, menuOf, titleOf } from './recordStore'

/** Newest first. Nothing for a record that this unit does not have. */
export function entriesOn(db: Db, businessId: string, menuIds: string[]): StoredRecord[] {
  if (!findRecord(db, businessId)) return []
  return menuIds
    .flatMap((menuId) => liveRecordsOf(db, menuId))
    .filter(({ parentId }) => parentId === businessId)
    .sort((a, b) => (b.createDate ?? '').localeCompare(a.createDate ?? ''))
}

export function entryAnswer(db: Db, entry: StoredRecord): RecordReportRow {
  const author = findPerson(db.everywhere, entry.identityId)
  const parent = findRecord(db, entry.parentId ?? '')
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
