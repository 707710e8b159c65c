import { readJsonRecord } from '@/common/json'
import type { MessageSession } from '../../api/messageCenterApi'
import { recentOnes } from '../../contacts/core/addressBook'

/**
 * An entry in the phone's list of recently opened conversations. The native app also stores other fields in
 * such an entry.
 */
export interface NearMessageEntry {
  sessionId: string
  /** The time when the conversation was last opened, by this phone's clock, such as "2024-05-01 09:07:33". */
  openTime?: string
}

export type RecentChat = MessageSession & Pick<NearMessageEntry, 'openTime'>

/**
 * Combines the phone's list with the data from the message centre, in the order of the phone's list.
 * Conversations that the message centre does not return are left out.
 */
export const recentlyOpenedSessions = (
  entries: NearMessageEntry[],
  sessions: MessageSession[],
): RecentChat[] =>
  entries.flatMap(({ sessionId, openTime }) =>
    sessions
      .filter((session) => session.sessionId === sessionId)
      .map((session) => ({ ...session, openTime })),
  )

export interface DayGroup {
  label: string
  chats: RecentChat[]
}

/**
 * Groups conversations by the day when they were last opened, the latest first. `today` is a date such as
 * "2024-05-01". Conversations of other years are in a single group. Those without an `openTime` are left out.
 */
export function groupByDayOpened(chats: RecentChat[], today: string): DayGroup[] {
  const groups = new Map<string, RecentChat[]>()
  for (const chat of recentOnes(chats)) {
    const day = chat.openTime?.split(' ')[0] ?? ''
    const label = day.slice(0, 4) !== today.slice(0, 4) ? '更早' : day === today ? '今天' : day
    groups.set(label, [...(groups.get(label) ?? []), chat])
  }
  return [...groups].map(([label, group]) => ({ label, chats: group }))
}

export const timeOfDay = ({ openTime = '' }: RecentChat): string => (openTime.split(' ')[1] ?? '').slice(0, 5)

/** The types of conversations that are about a task or a record. */
const businessTypes = ['3', '4', '7', '8', '14']

/**
 * Returns the text below the name of a conversation. If the conversation is about a task or record, this is
 * the title of the task or record. For all other conversations, it is the name of the other person's unit.
 */
export function noteOf({ sessionType, businessArgs, targetEnterpriseName }: RecentChat): string {
  if (!businessTypes.includes(sessionType)) return `·${targetEnterpriseName ?? ''}`
  const args = readJsonRecord<{ taskTitle?: string; messageContent?: string }>(businessArgs)
  const title = args?.taskTitle || readJsonRecord<{ briefTitle?: string }>(args?.messageContent)?.briefTitle
  return `#${title ?? ''}`
}

export const searchNamesAndLastMessages = (chats: RecentChat[], text: string): RecentChat[] =>
  chats.filter(
    ({ sessionName, lastestContent }) => sessionName?.includes(text) || lastestContent?.includes(text),
  )

const systemTypes = new Set('5 6 9 10 11 12 13 15 16 17 18 19 20 21 25 26 27 29'.split(' '))

/**
 * Returns whether the conversation contains messages from the system. Such conversations always show the same
 * icon, even if they have a picture.
 */
export const isFromSystem = ({ sessionType }: MessageSession) => systemTypes.has(sessionType)
