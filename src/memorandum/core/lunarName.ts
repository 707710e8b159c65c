import solarLunar from 'solarlunar'
import type { Moment } from '@/common/time/moment'

// A conversion counts all the years since 1900, and every grid needs some forty.
const known = new Map<number, string>()

function convert(day: Moment): string {
  const lunar = solarLunar.solar2lunar(day.year(), day.month() + 1, day.date())
  // Its tables end with 2100.
  if (lunar === -1) return ''
  return lunar.dayCn === '初一' ? lunar.monthCn : lunar.dayCn
}

/** The name of the lunar day; on the first of a lunar month, the name of that month. */
export function lunarName(day: Moment): string {
  const key = day.year() * 10_000 + day.month() * 100 + day.date()
  const name = known.get(key) ?? convert(day)
  known.set(key, name)
  return name
}
