import type { DispatchFields } from '@/memorandum/core/handoverTypes'
import type { MemoAttachment, MemoBaseInfo, MemoImage, RepeatFields } from '@/memorandum/core/record'

export const HANDOVER = { assigned: '0', entrusted: '1', dispatched: '2' } as const

export interface Handover {
  memoType: (typeof HANDOVER)[keyof typeof HANDOVER]
  startTime: string
  endTime: string
  takerIds: string[]
  /** The task that assigning or dispatching has made. */
  taskId?: string
  dispatch?: DispatchFields
}

/** Without what only answers have. */
export type StoredBase = Required<
  Omit<
    MemoBaseInfo,
    'id' | 'remindName' | 'remindName2' | 'repitFlag' | 'entrusted' | 'entrustUser' | 'entrustName'
  >
>

export interface StoredMemo {
  id: string
  enterpriseId: string
  /** Its author. Participants and takers are identities too. */
  identityId: string
  createDate: string
  /** Its times are written with dashes, or are null. */
  base: StoredBase
  attachments: MemoAttachment[]
  images: MemoImage[]
  labelIds: string[]
  participantIds: string[]
  /** The days on which an occurrence was deleted, or changed and so became a memo of its own. */
  skippedDays: string[]
  /** Of such a changed occurrence: it goes when its series goes. */
  seriesId?: string
  handover?: Handover
}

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

/** Every field that is stored. */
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
