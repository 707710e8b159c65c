// The reports and comments about a task. Each of them is a record that contains the id of the task.
import { reportMenuIds } from '../../data/menus/customerReports'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { workReports } from '../../data/workReports'
import { COMPANY } from '../../world/units'
import { liveRecordsOf } from '../records/recordStore'
import type { Db } from '../service'

const COMMENT_MENUS = ['menu-comment', 'menu-review']

const newestFirst = (a: StoredRecord, b: StoredRecord) =>
  (b.createDate ?? '').localeCompare(a.createDate ?? '')

/**
 * Returns the records about a task, newest first. The list is empty for all units except `COMPANY`, because
 * only this unit has menus for reports and comments.
 */
const recordsOn = (db: Db, taskId: string, menuIds: string[]) =>
  (db.enterpriseId === COMPANY ? menuIds : [])
    .flatMap((menuId) => liveRecordsOf(db, menuId))
    .filter(({ parentTaskId }) => parentTaskId === taskId)
    .sort(newestFirst)

export const commentsOn = (db: Db, taskId: string): StoredRecord[] => recordsOn(db, taskId, COMMENT_MENUS)

export const reportRecordsOn = (db: Db, taskId: string): StoredRecord[] =>
  recordsOn(db, taskId, reportMenuIds)

/**
 * Returns the number of reports about a task. Counts reports from two places: the records, and the sample
 * reports in `workReports`, which are not stored as records.
 */
export const reportCountOf = (db: Db, taskId: string): number =>
  reportRecordsOn(db, taskId).length + db(workReports).filter((report) => report.taskId === taskId).length
