import type { Moment } from '@/common/time/moment'
import { periodStart, type PeriodType } from './period'

export interface CalendarCell {
  text: string
  /** For whoever only hears the calendar. */
  label: string
  date: Moment
  /** In the grid only to fill its first and last row. */
  isOutside: boolean
}

const DAYS_SHOWN = 42
const YEARS_SHOWN = 12

interface CalendarMode {
  title: (shown: Moment) => string
  /** How far the arrows turn. */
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

/** A week is chosen by any of its days. */
export const calendarModes: Record<PeriodType, CalendarMode> = {
  date: days,
  week: days,
  month: months,
  year: years,
}
