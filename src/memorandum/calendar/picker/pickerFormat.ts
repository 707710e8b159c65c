import type { Moment } from '@/common/time/moment'

export type PickerView = 'monthDay' | 'month' | 'year'

const numerals = ['一', '二', '三', '四', '五', '六', '七', '八', '九', '十', '十一', '十二']

export const chineseFormat = {
  /** The names of the days of the week. The first is Sunday. */
  dayAbbreviations: [...'日一二三四五六'],
  monthNames: numerals.map((numeral) => `${numeral}月`),
  /** Formats the date that is displayed above the calendar. */
  formatDisplay: (day: Moment) => day.format('MM-DD dddd'),
}

export type PickerFormat = typeof chineseFormat
