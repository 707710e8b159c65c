import type { Moment } from '@/common/time/moment'
import { weekdayCharacter } from './times'

/** Formats a day for the requests of the calendar, such as "20250618". */
export const formatRequestDate = (day: Moment): string => day.format('YYYYMMDD')

/** Monday is 1, Sunday 7. */
const weekdayNumber = (day: Moment) => day.day() || 7

/** Returns the number of the week. Weeks start on Monday, and week 1 is the week that contains 1 January. */
export function dayWeek(day: Moment): number {
  const newYear = day.startOf('year')
  const days = day.startOf('day').diff(newYear, 'day')
  return Math.floor((days + weekdayNumber(newYear) - weekdayNumber(day)) / 7) + 1
}

export const startOfMonth = (day: Moment, steps: number) => day.startOf('month').add(steps, 'month')

/**
 * The days for which marks are loaded: the month, and one week before and after it, because the calendar also
 * shows days of the neighbouring months.
 */
export const marksRange = (day: Moment): Record<'startTime' | 'endTime', string> => ({
  startTime: formatRequestDate(startOfMonth(day, 0).subtract(7, 'day')),
  endTime: formatRequestDate(startOfMonth(day, 1).add(7, 'day')),
})

/** Returns all weeks that contain a day of this month. */
export function weeksOfMonth(day: Moment, firstDayOfWeek: number): Moment[][] {
  const first = day.startOf('month')
  const lead = (first.day() - firstDayOfWeek + 7) % 7
  return Array.from({ length: Math.ceil((lead + first.daysInMonth()) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, column) => first.add(week * 7 + column - lead, 'day')),
  )
}

export const dayTitle = (day: Moment, withWeekNumber: boolean): string =>
  `${day.format('YYYY年M月D日')}星期${weekdayCharacter(day)}${withWeekNumber ? `(${dayWeek(day)}周)` : ''}`

export const weekTitle = (day: Moment): string => `第${dayWeek(day)}周`
