// What has been written about a task: its reports and its comments. Each is a record that names the task.
import { reportMenuIds } from '../../data/menus/customerReports'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { workReports } from '../../data/workReports'
import { COMPANY } from '../../world/units'
import { liveRecordsOf } from '../records/recordStore'
import type { Db } from '../service'

const COMMENT_MENUS = ['menu-comment', 'menu-review']

const newestFirst = (a: StoredRecord, b: StoredRecord) =>
  (b.createDate ?? '').localeCompare(a.createDate ?? '')

/** These menus are the first company's. */
const recordsOn = (db: Db, taskId: string, menuIds: string[]) =>
  (db.enterpriseId === COMPANY ? menuIds : [])
    .flatMap((menuId) => liveRecordsOf(db, menuId))
    .filter(({ parentTaskId }) => parentTaskId === taskId)
    .sort(newestFirst)

export const commentsOn = (db: Db, taskId: string) => recordsOn(db, taskId, COMMENT_MENUS)

export const reportRecordsOn = (db: Db, taskId: string) => recordsOn(db, taskId, reportMenuIds)

/** Beside the records there are seeds that exist as reports only. */
export const reportCountOf = (db: Db, taskId: string) =>
  reportRecordsOn(db, taskId).length + db(workReports).filter((report) => report.taskId === taskId).length
