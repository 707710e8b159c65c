// Calculates on which days a repeating memo occurs. The memo is stored as a single record with a repeat rule.
import { moment, type Moment } from '@/common/time/moment'
import type { ScheduleOccurrence } from '@/memorandum/core/listTypes'
import { timeText } from '../../world/clock'
import type { StoredBase, StoredMemo } from './storedMemo'

const WEEKDAYS = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA']

export const dayText = (time: Moment): string => time.format('YYYY-MM-DD')

const mondayOf = (day: Moment) => day.subtract((day.day() + 6) % 7, 'day')

/**
 * Returns true if a memo with this repeat rule occurs on `day`. `first` is the day on which the memo starts.
 * Both must be at midnight. A memo that repeats on the 31st does not occur in shorter months.
 */
function fallsOn(rule: StoredBase, first: Moment, day: Moment): boolean {
  const isTurn = (steps: number) => steps % (Number(rule.repitInterval) || 1) === 0
  const years = day.year() - first.year()
  switch (rule.repitType) {
    case 'DAILY':
      return isTurn(day.diff(first, 'day'))
    case 'WEEKLY': {
      const weekdays = rule.repitWeeks ? rule.repitWeeks.split(',') : [WEEKDAYS[first.day()]]
      return weekdays.includes(WEEKDAYS[day.day()]) && isTurn(mondayOf(day).diff(mondayOf(first), 'week'))
    }
    case 'MONTHLY':
      return (
        day.date() === (Number(rule.repitDays) || first.date()) &&
        isTurn(years * 12 + day.month() - first.month())
      )
    default:
      return day.date() === first.date() && day.month() === first.month() && isTurn(years)
  }
}

/**
 * Returns the start days of all occurrences, up to and including `until`. A skipped day is not replaced by a
 * later day: if a memo repeats 5 times and one day is skipped, 4 days remain.
 */
export function startDays({ base, skippedDays }: StoredMemo, until: Moment): string[] {
  if (!base.startTime) return []
  const first = moment(base.startTime).startOf('day')
  if (!base.repitType) return first.isAfter(until) ? [] : [dayText(first)]

  // A stored 0 means that no number was entered. The editor then shows 1, so 1 is used here, too.
  const count = base.repitEndType === '1' ? Number(base.repitCount) || 1 : Infinity
  const end = base.repitEndType === '2' && base.repitEndTime ? moment(base.repitEndTime) : until
  const last = Math.min(end.valueOf(), until.valueOf())
  const days: string[] = []
  for (let day = first; day.valueOf() <= last && days.length < count; day = day.add(1, 'day'))
    if (fallsOn(base, first, day)) days.push(dayText(day))
  return days.filter((day) => !skippedDays.includes(day))
}

/** Returns the start and the end of the occurrence that starts on this day. */
export function timesOn(
  { startTime, endTime }: StoredBase,
  startDay: string,
): { startTime: string | null; endTime: string | null } {
  const days = moment(startDay).diff(moment(startTime).startOf('day'), 'day')
  const shift = (time: string | null) => time && timeText(moment(time).add(days, 'day'))
  return { startTime: shift(startTime), endTime: shift(endTime) }
}

/** Returns one calendar entry for each day on which the occurrence takes place. */
function entriesOfOccurrence({ id, base }: StoredMemo, showDay: string) {
  const times = timesOn(base, showDay)
  const start = moment(times.startTime)
  const end = times.endTime && start.isBefore(times.endTime) ? moment(times.endTime) : start
  const isWholeDay = base.timeType === '1'
  // Subtracts one second, so that an occurrence from 20:00 to midnight has no entry on the next day. The end
  // of an all-day memo stays as it is, because such a memo includes the day of its end time.
  const last = isWholeDay || end.isSame(start) ? end : end.subtract(1, 'second')

  const entries: { day: string; entry: ScheduleOccurrence }[] = []
  for (let day = start.startOf('day'); !day.isAfter(last); day = day.add(1, 'day')) {
    const entry = {
      id,
      titleName: base.titleName,
      ...times,
      showDay,
      showDayStartTime: !isWholeDay && start.isSame(day, 'day') ? start.format('HH:mm:ss') : '00:00:00',
      showDayEndTime: !isWholeDay && end.isSame(day, 'day') ? end.format('HH:mm:ss') : '24:00:00',
      showDayTimeFlag: base.timeType,
      repitFlag: base.repitType ? '1' : '0',
      sourceType: base.dataSource,
      memoFlag: base.dealFlag,
    }
    entries.push({ day: dayText(day), entry })
  }
  return entries
}

/** Returns the calendar entries of a memo from the day `from` to the day `to`, each with its day. */
export const calendarEntriesBetween = (
  memo: StoredMemo,
  from: Moment,
  to: Moment,
): { day: string; entry: ScheduleOccurrence }[] =>
  startDays(memo, to)
    .flatMap((showDay) => entriesOfOccurrence(memo, showDay))
    .filter(({ day }) => day >= dayText(from) && day <= dayText(to))
