// Types for statistics about the work that people have reported. The user selects the period.
import type { ColumnTitle } from './menu'
import type { BusinessRecord } from './record'

export interface WorkReportQuery {
  /** The identity id of the person whose figures the user has opened last. */
  targetIdentityId: string
  /** The first and the last day of the period, for example "2025-01-31". */
  startDate: string
  endDate: string
  /** "1": the figures of the user, "2": the figures of the team. */
  queryType: string
  /** The identity ids of selected team members. If missing, the figures include the whole team. */
  identityIds?: string[]
}

export interface WorkReportDetailQuery extends WorkReportQuery {
  workTypeId: string
  /** The menu of the records. Only set for business records. */
  relationMenuId?: string
}

export interface WorkReportSummaryEntry {
  /** "01": reports, "02": business records, "03": comments. */
  category: string
  workTypeId: string
  workTypeName: string
  count: number
  /** A text that is shown before the count. */
  notes?: string
}

export interface WorkReportPersonRow {
  identityId: string
  identityName: string
  identityPhoto?: string
  workHours?: number | string
  summaryList?: WorkReportSummaryEntry[] | null
}

export interface ReportedRecord {
  menuId: string
  menuName: string
  menuTitleList?: ColumnTitle[] | null
  business?: Pick<BusinessRecord, 'id' | 'showData'>
}

/** A menu, and the number of its records that people have reported. */
export interface ReportedMenu {
  menuId: string
  menuName: string
  count: number
}

export interface ReportedComment extends Pick<
  BusinessRecord,
  'id' | 'menuId' | 'businessData' | 'keywordValue'
> {
  updateDate?: string
}
