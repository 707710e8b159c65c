import type { Moment } from '@/common/time/moment'
import { periodStart, type PeriodType } from './period'

export interface CalendarCell {
  text: string
  /** The full date, for screen readers. */
  label: string
  date: Moment
  /** True if the day belongs to the previous or the next month, and only fills up the grid. */
  isOutside: boolean
}

const DAYS_SHOWN = 42
const YEARS_SHOWN = 12

interface CalendarMode {
  title: (shown: Moment) => string
  /** Returns a date on the calendar page that is `pages` pages later, or earlier if `pages` is negative. */
  turn: (shown: Moment, pages: number) => Moment
  cells: (shown: Moment) => CalendarCell[]
}

const series = <Entry>(length: number, entry: (index: number) => Entry) =>
  Array.from({ length }, (_, index) => entry(index))

const days: CalendarMode = {
  title: (shown) => shown.format('YYYY年M月'),
  turn: (shown, pages) => shown.startOf('month').add(pages, 'month'),
  cells: (shown) => {
    const first = periodStart('week', shown.startOf('month'))
    return series(DAYS_SHOWN, (index) => {
      const date = first.add(index, 'day')
      const isOutside = date.month() !== shown.month()
      return { text: date.format('D'), label: date.format('YYYY年M月D日'), date, isOutside }
    })
  },
}

const months: CalendarMode = {
  title: (shown) => shown.format('YYYY年'),
  turn: (shown, pages) => shown.startOf('year').add(pages, 'year'),
  cells: (shown) =>
    series(12, (index) => {
      const date = shown.startOf('year').add(index, 'month')
      return { text: date.format('M月'), label: date.format('YYYY年M月'), date, isOutside: false }
    }),
}

const firstYearOf = (shown: Moment) => shown.startOf('year').subtract(shown.year() % YEARS_SHOWN, 'year')

const years: CalendarMode = {
  title: (shown) => {
    const first = firstYearOf(shown).year()
    return `${first}年 - ${first + YEARS_SHOWN - 1}年`
  },
  turn: (shown, pages) => firstYearOf(shown).add(pages * YEARS_SHOWN, 'year'),
  cells: (shown) =>
    series(YEARS_SHOWN, (index) => {
      const date = firstYearOf(shown).add(index, 'year')
      return { text: date.format('YYYY'), label: date.format('YYYY年'), date, isOutside: false }
    }),
}

/**
 * The calendar for each type of period. The user chooses a week by tapping any of its days, so weeks use the
 * same calendar as days.
 */
export const calendarModes: Record<PeriodType, CalendarMode> = {
  date: days,
  week: days,
  month: months,
  year: years,
}
