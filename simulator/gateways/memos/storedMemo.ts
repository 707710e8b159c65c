import type { DispatchFields } from '@/memorandum/core/handoverTypes'
import type { MemoAttachment, MemoBaseInfo, MemoImage, RepeatFields } from '@/memorandum/core/record'

/** The three ways in which an author can hand over a memo to other people. */
export const HANDOVER = { assigned: '0', entrusted: '1', dispatched: '2' } as const

export interface Handover {
  memoType: (typeof HANDOVER)[keyof typeof HANDOVER]
  startTime: string
  endTime: string
  takerIds: string[]
  /** The task that was created when the memo was assigned or dispatched. */
  taskId?: string
  dispatch?: DispatchFields
}

/** The main fields of a memo, without those that exist only in responses. */
export type StoredBase = Required<
  Omit<
    MemoBaseInfo,
    'id' | 'remindName' | 'remindName2' | 'repitFlag' | 'entrusted' | 'entrustUser' | 'entrustName'
  >
>

export interface StoredMemo {
  id: string
  enterpriseId: string
  /** The author's identity. `participantIds` and `takerIds` contain identities, too. */
  identityId: string
  createDate: string
  /** Dates in these fields are written with dashes, not with slashes. A missing time is null. */
  base: StoredBase
  attachments: MemoAttachment[]
  images: MemoImage[]
  labelIds: string[]
  participantIds: string[]
  /**
   * The days on which this repeating memo does not occur, because the user has deleted or changed the
   * occurrence. A changed occurrence is stored as a separate memo.
   */
  skippedDays: string[]
  /**
   * The id of the repeating memo to which this memo belonged before the user changed it. If the repeating
   * memo is deleted, this memo is deleted, too.
   */
  seriesId?: string
  handover?: Handover
}

/** The repeat fields of a memo that does not repeat. */
export const noRepeat: RepeatFields = {
  repitType: '',
  repitInterval: 0,
  repitDays: '',
  repitWeeks: '',
  repitEndType: '',
  repitCount: 0,
  repitEndTime: '',
  repitRemark: '',
}

/** The default values of all stored fields. */
export const emptyBase: StoredBase = {
  titleName: '',
  content: '',
  importDegree: '2',
  dealFlag: '1',
  timeType: '0',
  startTime: null,
  endTime: null,
  remindId: 'remind-none',
  remindId2: '',
  privateFlag: '0',
  createTaskFlag: '0',
  place: '',
  dataSource: '001',
  ...noRepeat,
}
