import { readMoment } from '@/common/time/readMoment'
import type { ChatLinkPayload, ChatMember } from '@/common/types/native'
import type { EditTarget } from './addresses'
import type { MemoBaseInfo, SeriesScope } from './record'

const FULL = 'YYYY/MM/DD HH:mm'

/**
 * Returns the period of a memo as a text, such as "2022/12/31 22:00-01/01 02:00". Empty if the memo has no
 * times.
 */
export function timeSpanText({ startTime, endTime }: Pick<MemoBaseInfo, 'startTime' | 'endTime'>): string {
  const start = readMoment(startTime)
  const end = readMoment(endTime)
  if (!end) return start?.format(FULL) ?? ''
  if (!start) return `-${end.format(FULL)}`
  return `${start.format(FULL)}-${end.format(end.isSame(start, 'day') ? 'HH:mm' : 'MM/DD HH:mm')}`
}

/** The page from which the user has opened the memo. The route of the editor contains it. */
export type Opener = Pick<EditTarget, 'clickModel' | 'curTab'>

/** The memo list. Also used if the memo was opened from outside this module. */
export const LIST_OPENER: Opener = { clickModel: 'sch', curTab: '1' }

export function editTarget(
  id: string,
  { dealFlag, startTime }: MemoBaseInfo,
  scope: SeriesScope = 'series',
  { clickModel, curTab }: Opener = LIST_OPENER,
): EditTarget {
  const target = { clickModel, curTab, id, startTime }
  if (scope === 'occurrence') return { ...target, selectType: '2', isCur: '1' }
  return { ...target, selectType: dealFlag, isCur: '0' }
}

/**
 * Builds the message that opens a chat about a memo. It contains the members of the chat, and a card with a
 * link to the memo.
 */
export function chatLink(id: string, base: MemoBaseInfo, members: ChatMember[]): ChatLinkPayload {
  const card = { applicationName: '备忘录', briefTitle: base.titleName, initialTime: base.startTime }
  return {
    businessId: id,
    businessArgs: JSON.stringify({
      businessVariablesJson: JSON.stringify({ infoId: id, router: 'memoDetails' }),
      linkResourceCode: 'MEM001',
      messageContent: JSON.stringify(card),
    }),
    userList: members
      .filter(({ userId }) => userId)
      .map(({ userId, userName, userPhoto }) => ({ userId, userName, userPhoto })),
  }
}

const handoverNames = new Map([
  ['0', '分派任务'],
  ['1', '委托'],
  ['2', '调度'],
])

/** Returns the name of a kind of hand-over, or an empty text if the kind is unknown. */
export const handoverKindName = (kind = ''): string => handoverNames.get(kind) ?? ''
