// Memos as the calendar and the lists get them.
import type { Flag, ImportDegree, MemoLabel } from './record'

/** One entry of a day. */
export interface ScheduleOccurrence {
  /** The memo's. */
  id: string
  titleName?: string
  /** Of this occurrence, which may have begun on an earlier day. */
  startTime?: string | null
  endTime?: string | null
  showDay?: string
  /** Its share of this day, as "HH:mm:ss". */
  showDayStartTime?: string
  showDayEndTime?: string
  /** "1": the whole day. */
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
  /** The number of attachments; empty without any. */
  attacSum?: string
  showDay?: string | null
}

/** The occurrences of a series have one id. */
export const memoRowKey = ({ id, showDay }: MemoListItem) => `${id} ${showDay ?? ''}`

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

/** What the filter panel hands to the list. */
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
