// A series is one record. These rules work its occurrences out.
import { moment, type Moment } from '@/common/time/moment'
import type { ScheduleOccurrence } from '@/memorandum/core/listTypes'
import { timeText } from '../../world/clock'
import type { StoredBase, StoredMemo } from './storedMemo'

const WEEKDAYS = ['SU', 'MO', 'TU', 'WE', 'TH', 'FR', 'SA']

export const dayText = (time: Moment) => time.format('YYYY-MM-DD')

const mondayOf = (day: Moment) => day.subtract((day.day() + 6) % 7, 'day')

/** Both days are midnights. A month without the rule's day has no occurrence. */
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

/** The days on which the memo's occurrences begin, up to and including `until`. Skipped ones use up the count. */
export function startDays({ base, skippedDays }: StoredMemo, until: Moment): string[] {
  if (!base.startTime) return []
  const first = moment(base.startTime).startOf('day')
  if (!base.repitType) return first.isAfter(until) ? [] : [dayText(first)]

  // A stored 0 means "unset", and the editor reads it back as 1.
  const count = base.repitEndType === '1' ? Number(base.repitCount) || 1 : Infinity
  const end = base.repitEndType === '2' && base.repitEndTime ? moment(base.repitEndTime) : until
  const last = Math.min(end.valueOf(), until.valueOf())
  const days: string[] = []
  for (let day = first; day.valueOf() <= last && days.length < count; day = day.add(1, 'day'))
    if (fallsOn(base, first, day)) days.push(dayText(day))
  return days.filter((day) => !skippedDays.includes(day))
}

/** Start and end of the occurrence that begins on this day. */
export function timesOn({ startTime, endTime }: StoredBase, startDay: string) {
  const days = moment(startDay).diff(moment(startTime).startOf('day'), 'day')
  const shift = (time: string | null) => time && timeText(moment(time).add(days, 'day'))
  return { startTime: shift(startTime), endTime: shift(endTime) }
}

/** One entry for each day that the occurrence touches. */
function entriesOfOccurrence({ id, base }: StoredMemo, showDay: string) {
  const times = timesOn(base, showDay)
  const start = moment(times.startTime)
  const end = times.endTime && start.isBefore(times.endTime) ? moment(times.endTime) : start
  const isWholeDay = base.timeType === '1'
  // What ends at midnight takes nothing of the new day.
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

/** The memo's entries on the days from `from` to `to`, each with its day. */
export const entriesBetween = (memo: StoredMemo, from: Moment, to: Moment) =>
  startDays(memo, to)
    .flatMap((showDay) => entriesOfOccurrence(memo, showDay))
    .filter(({ day }) => day >= dayText(from) && day <= dayText(to))
