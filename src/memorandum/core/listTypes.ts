// The types of the memos that the calendar and the lists load.
import type { Flag, ImportDegree, MemoLabel } from './record'

/** One entry on one day of the calendar. */
export interface ScheduleOccurrence {
  /** The id of the memo. All occurrences of a series have the same id. */
  id: string
  titleName?: string
  /**
   * The start of this occurrence. If the occurrence lasts several days, the start may be before the day that
   * the calendar shows.
   */
  startTime?: string | null
  endTime?: string | null
  showDay?: string
  /** When the entry starts and ends on this day, as "HH:mm:ss". */
  showDayStartTime?: string
  showDayEndTime?: string
  /** "1": an all-day entry. */
  showDayTimeFlag?: string
  repitFlag?: string
  sourceType?: string
  memoFlag?: string
}

/** "1" the user's own memos, "2" those entrusted to others, "3" those entrusted to the user. */
export type ListTab = '1' | '2' | '3'

export interface MemoListItem {
  id: string
  titleName?: string
  dealFlag?: Flag
  importDegree?: ImportDegree
  labels?: Pick<MemoLabel, 'labelName' | 'labelColor'>[] | null
  startTime?: string | null
  createDate?: string
  createUserName?: string
  dataSourceName?: string
  /** The number of attachments. Empty if there are none. */
  attacSum?: string
  showDay?: string | null
}

/**
 * Returns a unique key for a row. The id alone is not unique, because all occurrences of a series have the
 * same id.
 */
export const memoRowKey = ({ id, showDay }: MemoListItem): string => `${id} ${showDay ?? ''}`

export interface MemoListQuery {
  pageNum: number
  pageSize: number
  id?: string
  titleName?: string
  dealFlag?: string
  dealFlags?: string
  withAttac?: '1'
  withLabel?: '1'
  createStartTime?: string
  createEndTime?: string
  dataSources?: string[]
  importDegrees?: string[]
  memoTypes?: string[]
  labelIds?: string[]
  /** The search text. */
  content?: string
}

/** The conditions that the user has chosen in the filter panel. */
export interface MemoConditions {
  startTime: string
  endTime: string
  importantDegree: string[]
  labelIds: string[]
  dataSources: string[]
  types: string[]
}

export interface MemoSource {
  configKey: string
  configValue?: string
}
