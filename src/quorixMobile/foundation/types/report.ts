import type { TimeCondition } from './task'

interface Authored {
  identityId?: string
  identityName?: string
  identityPhoto?: string
  reportTime?: string
}

/** A report, comment, dispatch or summary about a record or a target. */
export interface RecordReportRow extends Authored {
  /** Some services do not send this field. */
  taskReportId?: string
  /** The record that opens when the user taps this entry. Several entries may have the same record. */
  businessId: string
  menuId?: string
  reportContent?: string
  /** JSON text of a list of {`key`, `value`}. */
  formDataJson?: string
  targetAllPath?: string
  taskName?: string
  relationBusinessName?: string
}

/** A comment on a task. */
export interface TaskComment extends RecordReportRow {
  taskReportId: string
}

/** A report in the lists of a task, a day or a week. */
export interface TaskReportRecord extends Authored {
  taskReportId: string
  taskId?: string
  applicationName?: string
  /** "1": a completed form, "2": a list of fields, "3": a form with its own report name. */
  reportContentType?: string
  /**
   * JSON text of {`structure`, `businessdata`}. If `reportContentType` is "2", JSON text of a list of {`key`,
   * `value`, `type`}.
   */
  formDataJson?: string
  reportName?: string
  reportDate?: string
  spendTime?: number | string
  /** Each report is also a business record. These are the id of this record and the id of its menu. */
  businessId?: string
  menuId?: string
}

export interface ReportQuery extends TimeCondition {
  businessId?: string
  bizId?: string
  targetId?: string
  /** "1": also load what belongs to the items below the target. */
  containChilds?: string
  reportIdentityIds?: string[]
  reportTypeMenuId?: string
  categoryId?: string
  /**
   * `reportTimeBegin` and `reportTimeEnd` are always empty. The period is set with the fields of
   * `TimeCondition`.
   */
  reportTimeBegin?: string
  reportTimeEnd?: string
  /**
   * The total number of entries in the previous response. The lists of a target send this number back to the
   * server.
   */
  total?: number
}

export interface ReportCategory {
  categoryId: string
  categoryName: string
}

/** A kind of report. */
export interface ReportMenu {
  menuId: string
  menuName: string
}

/**
 * A kind of report that users can write about a task: the menu whose form they fill in, and how the report is
 * stored.
 */
export interface TaskReportType {
  id: string
  reportTypeName: string
  reportTypeId?: string
  formDefineId?: string
  reportContentType?: string
  menuId: string
  instantRoute: string
}

/** A new or changed report about a target, as it is sent to the server. */
export interface TargetReport {
  id?: string
  reportTypeId?: string
  formDefineId?: string
  /** JSON text of {`structure`, `businessdata`}. */
  formDataStr: string
  targetId: string
  spendTime?: unknown
}
