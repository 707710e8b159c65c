import type { TimeCondition } from './task'

interface Authored {
  identityId?: string
  identityName?: string
  identityPhoto?: string
  reportTime?: string
}

/** A report, comment, dispatch or summary of a record or a target. */
export interface RecordReportRow extends Authored {
  /** Not every service names it. */
  taskReportId?: string
  /** The record that a tap opens. Several entries may name the same one. */
  businessId: string
  menuId?: string
  reportContent?: string
  /** The JSON text of a list of {`key`, `value`}. */
  formDataJson?: string
  targetAllPath?: string
  taskName?: string
  relationBusinessName?: string
}

/** A comment on a task. */
export interface TaskComment extends RecordReportRow {
  taskReportId: string
}

/** A report as the lists of a task, a day or a week answer it. */
export interface TaskReportRecord extends Authored {
  taskReportId: string
  taskId?: string
  applicationName?: string
  /** "1" a filled form, "2" a list of fields, "3" a named report with a form. */
  reportContentType?: string
  /** The JSON text of {`structure`, `businessdata`}; for "2" of a list of {`key`, `value`, `type`}. */
  formDataJson?: string
  reportName?: string
  reportDate?: string
  spendTime?: number | string
  /** The record that the report is, and its menu. */
  businessId?: string
  menuId?: string
}

export interface ReportQuery extends TimeCondition {
  businessId?: string
  bizId?: string
  targetId?: string
  /** "1": also what hangs on the items below the target. */
  containChilds?: string
  reportIdentityIds?: string[]
  reportTypeMenuId?: string
  categoryId?: string
  /** Always empty: the time stands in `TimeCondition`. */
  reportTimeBegin?: string
  reportTimeEnd?: string
  /** How many there were at the last answer; a target's lists send it along. */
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

/** A kind of report that can be written on a task: the menu whose form is filled in, and how it is stored. */
export interface TaskReportType {
  id: string
  reportTypeName: string
  reportTypeId?: string
  formDefineId?: string
  reportContentType?: string
  menuId: string
  instantRoute: string
}

/** A new report on a target, as it is sent. */
export interface TargetReport {
  id?: string
  reportTypeId?: string
  formDefineId?: string
  /** The JSON text of {`structure`, `businessdata`}. */
  formDataStr: string
  targetId: string
  spendTime?: unknown
}
