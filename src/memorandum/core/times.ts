import type { Moment } from '@/common/time/moment'

/** "一" for a Monday, "日" for a Sunday. */
export const weekdayCharacter = (day: Moment) => '日一二三四五六'.charAt(day.day())

/** As the backend writes a time: "2022-11-07 09:05:00". */
export const wireText = (time: Moment) => time.format('YYYY-MM-DD HH:mm:ss')

/** As a field shows a time: "2022-11-07 周一 09:05". The editor's fields have slashes. */
export const displayText = (time: Moment, separator: '-' | '/' = '-') =>
  time.format(`YYYY${separator}MM${separator}DD 周${weekdayCharacter(time)} HH:mm`)
