// A memo or a schedule as the backend stores it. Times are written with slashes and answered with dashes.
// Whatever is served may lack any field but the id by which it is known.

export type Flag = '0' | '1'
/** "0" urgent, "1" important, "2" normal. */
export type ImportDegree = '0' | '1' | '2'
export type RepitType = '' | 'DAILY' | 'WEEKLY' | 'MONTHLY' | 'YEARLY'
/** What of a repeating memo is edited or deleted. */
export type SeriesScope = 'occurrence' | 'series'

export const importanceNames: Record<ImportDegree, string> = { 0: '紧急', 1: '重要', 2: '一般' }

/** Nothing for an unknown degree. */
export const importanceOf = (degree?: ImportDegree): string | undefined =>
  degree === undefined ? undefined : importanceNames[degree]

/** All empty in a record that does not repeat. Answers give the interval and the count as numbers, 0 when unset. */
export interface RepeatFields {
  repitType: RepitType
  repitInterval: number | string
  /** The day of the month. */
  repitDays: number | string
  /** "MO" … "SU", joined by ",". */
  repitWeeks: string
  /** "0" never ends, "1" after `repitCount` occurrences, "2" at `repitEndTime`. */
  repitEndType: '' | '0' | '1' | '2'
  repitCount: number | string
  repitEndTime: string | null
  /** The rule in words. */
  repitRemark: string
}

export interface MemoBaseInfo extends Partial<RepeatFields> {
  /** Absent in a new record. */
  id?: string
  titleName?: string
  /** HTML that anyone may have written, with voice notes. */
  content?: string
  importDegree?: ImportDegree
  /** "0" a memo, "1" a schedule. */
  dealFlag?: Flag
  /** "1": the whole day. */
  timeType?: Flag
  startTime?: string | null
  endTime?: string | null
  remindId?: string
  remindId2?: string
  privateFlag?: Flag
  createTaskFlag?: Flag
  place?: string
  dataSource?: string

  // In answers only.
  remindName?: string
  remindName2?: string
  /** "1": it belongs to a series. */
  repitFlag?: Flag
  /** Set when it was entrusted to the user. */
  entrusted?: string | null
  /** Set when the user has entrusted it to someone. */
  entrustUser?: string | null
  /** The other party of either. */
  entrustName?: string | null
}

interface MemoFile {
  fileId?: string
  fileName?: string
  /** The first three characters of the media subtype: "pdf", "jpe". */
  fileType?: string
}

export interface MemoAttachment extends MemoFile {
  attacId?: string
  attacName?: string
}

export interface MemoImage extends MemoFile {
  imgId?: string
  imgName?: string
}

export interface MemoLabel {
  /** Empty when a label is created. */
  id: string
  labelName?: string
  /** 1 to 18. */
  labelColor?: number
  labelType?: string
  usedFlag?: string
  editGroupVisible?: string
  labelCheck?: string
}

/** A label on a memo. Only `labelId` is sure to be the label's id. */
export interface MemoInfoLabel extends MemoLabel {
  labelId: string
}

export interface MemoParticipant {
  id?: string
  entrustType?: string
  infoId?: string
  userId?: string
  userName?: string
  userType?: string
  /** In answers only. */
  identityId?: string
}

/** What became of a memo that was handed on. */
export interface MemoArrangement {
  /** "0" assigned as a task, "1" entrusted, "2" dispatched. */
  memoType?: string
  startTime?: string
  endTime?: string
  userNames?: string
}

export interface MemorandumRecord {
  wqspMemorandumBaseInfo?: MemoBaseInfo
  wqspMemorandumInfoAttacList?: MemoAttachment[]
  wqspMemorandumInfoImgList?: MemoImage[]
  wqspMemorandumInfoLabelList?: MemoInfoLabel[]
  wqspMemorandumInfoUserList?: MemoParticipant[]

  // In answers only.
  userNames?: string
  wqspMemorandumInfoArranged?: MemoArrangement | null
}

/** A record as it is saved. */
export type SavedRecord = Required<Omit<MemorandumRecord, 'userNames' | 'wqspMemorandumInfoArranged'>>

export interface RemindType {
  id: string
  /** "不提醒" means no reminder. */
  name?: string
  /** Only orders two reminders. */
  leadTime?: number
}
