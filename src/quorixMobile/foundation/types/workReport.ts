// How much work people reported in a period.
import type { ColumnTitle } from './menu'
import type { BusinessRecord } from './record'

export interface WorkReportQuery {
  /** The person whose details were looked at last. */
  targetIdentityId: string
  /** Days, "2025-01-31". */
  startDate: string
  endDate: string
  /** "1": one's own figures, "2": the team's. */
  queryType: string
  /** The members that the team is narrowed to. */
  identityIds?: string[]
}

export interface WorkReportDetailQuery extends WorkReportQuery {
  workTypeId: string
  /** Of business records: their menu. */
  relationMenuId?: string
}

export interface WorkReportSummaryEntry {
  /** "01" reports, "02" business records, "03" comments. */
  category: string
  workTypeId: string
  workTypeName: string
  count: number
  /** Stands before the count. */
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

/** One menu of the business records, with how many there are. */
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
