import type { Moment } from '@/common/time/moment'

export type PeriodType = 'date' | 'week' | 'month' | 'year'

export const PERIOD_TYPES: { name: PeriodType; title: string }[] = [
  { name: 'date', title: '日汇报' },
  { name: 'week', title: '周汇报' },
  { name: 'month', title: '月汇报' },
  { name: 'year', title: '年汇报' },
]

const dayText = (day: Moment) => day.format('YYYY年M月D日')

/** Returns the Monday of the week that contains the date, at the same time of day. A week ends on Sunday. */
const mondayOf = (date: Moment) => date.subtract((date.day() + 6) % 7, 'day')

/**
 * Returns the number of the week within the date's year. Week 1 begins on the first Monday of the year. The
 * days before that Monday are in week 0.
 */
function weekNumberOf(date: Moment) {
  const newYear = date.startOf('year')
  const firstMonday = newYear.add((8 - newYear.day()) % 7, 'day')
  return Math.floor(date.startOf('day').diff(firstMonday, 'day') / 7) + 1
}

function weekLabel(date: Moment) {
  const monday = mondayOf(date)
  return `第${weekNumberOf(date)}周  ${dayText(monday)}-${dayText(monday.add(6, 'day'))}`
}

const startOf = {
  date: (date: Moment) => date.startOf('day'),
  week: (date: Moment) => mondayOf(date).startOf('day'),
  month: (date: Moment) => date.startOf('month'),
  year: (date: Moment) => date.startOf('year'),
}

const LABELS = {
  date: (date: Moment) => date.format('YYYY年MM月DD日'),
  week: weekLabel,
  month: (date: Moment) => date.format('YYYY年M月'),
  year: (date: Moment) => date.format('YYYY年'),
}

const UNITS = { date: 'day', week: 'week', month: 'month', year: 'year' } as const

/** Returns the first moment of the period that contains the date. */
export const periodStart = (type: PeriodType, date: Moment) => startOf[type](date)

export const periodLabel = (type: PeriodType, date: Moment): string => LABELS[type](date)

/** Returns the first and the last day of the period, in the format that the server expects. */
export function periodRange(type: PeriodType, date: Moment): { startDate: string; endDate: string } {
  const first = periodStart(type, date)
  const last = first.add(1, UNITS[type]).subtract(1, 'day')
  return { startDate: first.format('YYYY-MM-DD'), endDate: last.format('YYYY-MM-DD') }
}

/** Returns the start of the period that is `steps` periods later, or earlier if `steps` is negative. */
export const periodStartAfter = (type: PeriodType, date: Moment, steps: number) =>
  periodStart(type, date).add(steps, UNITS[type])
