import solarLunar from 'solarlunar'
import type { Moment } from '@/common/time/moment'

/** By the number of the day. */
const known = new Map<number, string>()

const numberOf = (day: Moment) => Date.UTC(day.year(), day.month(), day.date()) / 86_400_000

/** A conversion counts all the years since 1900, so that one names the rest of its lunar month too. */
function learnNames(day: Moment) {
  const lunar = solarLunar.solar2lunar(day.year(), day.month() + 1, day.date())
  // Its tables end with 2100.
  if (lunar === -1) return
  const { lYear, lMonth, lDay, isLeap, monthCn } = lunar
  const length = isLeap ? solarLunar.leapDays(lYear) : solarLunar.monthDays(lYear, lMonth)
  const first = numberOf(day) - lDay
  for (let date = lDay; date <= length; date++)
    known.set(first + date, date === 1 ? monthCn : solarLunar.toChinaDay(date))
}

/** The name of the lunar day; on the first of a lunar month, the name of that month. */
export function lunarName(day: Moment): string {
  const number = numberOf(day)
  if (!known.has(number)) learnNames(day)
  return known.get(number) ?? ''
}
