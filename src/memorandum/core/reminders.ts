import type { MemoBaseInfo, RemindType } from './record'

export const NO_REMINDER = '不提醒'

type Reminder = Required<RemindType>

export interface Reminders {
  first: Reminder
  second: Reminder
  showsSecond: boolean
}

const none: Reminder = { id: '', name: NO_REMINDER, leadTime: 0 }

/**
 * Creates a reminder from an id and a name. The lead time (how long before the start the reminder appears) is
 * unknown here, so it is set to 0.
 */
const given = (id = '', name = ''): Reminder => ({ id, name, leadTime: 0 })

const whole = (type: RemindType): Reminder => ({ name: '', leadTime: 0, ...type })

/**
 * Returns true for a real reminder, and false for "no reminder" or an entry without an id. Only real
 * reminders may be sorted by their lead time. Otherwise the memo could lose its real reminder.
 */
const reminds = ({ id, name }: Reminder) => Boolean(id) && name !== NO_REMINDER

export function presetReminders(type?: RemindType): Reminders {
  const preset = given(type?.id, type?.name)
  return { first: preset, second: preset, showsSecond: false }
}

export const storedReminders = (base: MemoBaseInfo): Reminders => ({
  first: given(base.remindId, base.remindName),
  second: base.remindId2 ? given(base.remindId2, base.remindName2) : none,
  showsSecond: base.remindName !== NO_REMINDER,
})

/** Sets the first reminder. If the second one has a shorter lead time, the two are exchanged. */
export function sortedWithFirstReminder({ second }: Reminders, type: RemindType): Reminders {
  const chosen = whole(type)
  if (chosen.name === NO_REMINDER) return { first: chosen, second: none, showsSecond: false }
  if (reminds(second) && second.leadTime < chosen.leadTime)
    return { first: second, second: chosen, showsSecond: true }
  return { first: chosen, second, showsSecond: true }
}

export function sortedWithSecondReminder({ first }: Reminders, type: RemindType): Reminders {
  const chosen = whole(type)
  if (reminds(chosen) && reminds(first) && first.leadTime > chosen.leadTime)
    return { first: chosen, second: first, showsSecond: true }
  return { first, second: chosen, showsSecond: true }
}

/** Returns the reminders as the details page shows them. Empty if the memo has no reminder. */
export function reminderText({
  remindName,
  remindName2,
}: Pick<MemoBaseInfo, 'remindName' | 'remindName2'>): string {
  if (!remindName || remindName === NO_REMINDER) return ''
  return `首次提醒：${remindName},    二次提醒：${remindName2 ?? ''}`
}
