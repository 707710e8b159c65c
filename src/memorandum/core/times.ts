import type { Moment } from '@/common/time/moment'

/** Returns "一" for a Monday and "日" for a Sunday. */
export const weekdayCharacter = (day: Moment): string => '日一二三四五六'.charAt(day.day())

/** Formats a time for the server: "2022-11-07 09:05:00". */
export const wireText = (time: Moment): string => time.format('YYYY-MM-DD HH:mm:ss')

/** Formats a time for display: "2022-11-07 周一 09:05". In the editor, the separator is a slash. */
export const displayText = (time: Moment, separator: '-' | '/' = '-'): string =>
  time.format(`YYYY${separator}MM${separator}DD 周${weekdayCharacter(time)} HH:mm`)
