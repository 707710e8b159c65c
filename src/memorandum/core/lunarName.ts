import solarLunar from 'solarlunar'
import type { Moment } from '@/common/time/moment'

/** The names that are already known. The key is the number of the day since 1970. */
const known = new Map<number, string>()

const numberOf = (day: Moment) => Date.UTC(day.year(), day.month(), day.date()) / 86_400_000

/**
 * Stores the lunar names of this day and of all later days in the same lunar month. The library converts only
 * this day, because a conversion is slow. The later days are counted from this day.
 */
function learnNames(day: Moment) {
  const lunar = solarLunar.solar2lunar(day.year(), day.month() + 1, day.date())
  // The tables of the library end with the year 2100.
  if (lunar === -1) return
  const { lYear, lMonth, lDay, isLeap, monthCn } = lunar
  const length = isLeap ? solarLunar.leapDays(lYear) : solarLunar.monthDays(lYear, lMonth)
  const first = numberOf(day) - lDay
  for (let date = lDay; date <= length; date++)
    known.set(first + date, date === 1 ? monthCn : solarLunar.toChinaDay(date))
}

/** Returns the name of the lunar day. On the first day of a lunar month, returns the name of the month. */
export function lunarName(day: Moment): string {
  const number = numberOf(day)
  if (!known.has(number)) learnNames(day)
  return known.get(number) ?? ''
}
