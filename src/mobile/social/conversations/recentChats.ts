import { readJsonRecord } from '@/common/json'
import type { MessageSession } from '../../api/messageCenterApi'

/** When a conversation was last opened on this phone. Other fields are the shell's. */
export interface NearMessageEntry {
  sessionId: string
  /** "2024-05-01 09:07:33", by this phone's clock. */
  openTime?: string
}

export type RecentChat = MessageSession & Pick<NearMessageEntry, 'openTime'>

/** In the order of the phone's list. What the message centre does not name is left out. */
export const joinChats = (entries: NearMessageEntry[], sessions: MessageSession[]): RecentChat[] =>
  entries.flatMap(({ sessionId, openTime }) =>
    sessions
      .filter((session) => session.sessionId === sessionId)
      .map((session) => ({ ...session, openTime })),
  )

export interface DayGroup {
  label: string
  chats: RecentChat[]
}

/** The last one first. `today` is "2024-05-01"; other years stand together at the end. */
export function groupByDay(chats: RecentChat[], today: string): DayGroup[] {
  const timeOf = ({ openTime = '' }: RecentChat) => openTime
  const groups = new Map<string, RecentChat[]>()
  const opened = chats
    .filter(timeOf)
    .sort((a, b) => (timeOf(b) > timeOf(a) ? 1 : timeOf(b) < timeOf(a) ? -1 : 0))
  for (const chat of opened) {
    const [day = ''] = timeOf(chat).split(' ')
    const label = day.slice(0, 4) !== today.slice(0, 4) ? '更早' : day === today ? '今天' : day
    groups.set(label, [...(groups.get(label) ?? []), chat])
  }
  return [...groups].map(([label, group]) => ({ label, chats: group }))
}

export const timeOfDay = ({ openTime = '' }: RecentChat) => (openTime.split(' ')[1] ?? '').slice(0, 5)

/** Conversations about a task or a record. */
const businessTypes = ['3', '4', '7', '8', '14']

/** What the conversation is about, or whose unit the other party belongs to. */
export function noteOf({ sessionType, businessArgs, targetEnterpriseName }: RecentChat): string {
  if (!businessTypes.includes(sessionType)) return `·${targetEnterpriseName ?? ''}`
  const args = readJsonRecord<{ taskTitle?: string; messageContent?: string }>(businessArgs)
  const title = args?.taskTitle || readJsonRecord<{ briefTitle?: string }>(args?.messageContent)?.briefTitle
  return `#${title ?? ''}`
}

export const searchChats = (chats: RecentChat[], text: string) =>
  chats.filter(
    ({ sessionName, lastestContent }) => sessionName?.includes(text) || lastestContent?.includes(text),
  )

const systemTypes = new Set('5 6 9 10 11 12 13 15 16 17 18 19 20 21 25 26 27 29'.split(' '))

/** What the system writes. It has the same picture everywhere, whatever the session says. */
export const isFromSystem = ({ sessionType }: MessageSession) => systemTypes.has(sessionType)
