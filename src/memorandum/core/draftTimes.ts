// The start and the end of a memo that is being written.
import { moment, type Moment } from '@/common/time/moment'
import { readMoment } from '@/common/time/readMoment'
import type { MemoBaseInfo } from './record'
import { displayText, weekdayCharacter } from './times'

const written = (time: Moment) => time.format('YYYY/MM/DD HH:mm:ss')

/** A route's "2025-6-18-9:30" or "2025-06-18-09:30:00". "24:00:00" is midnight of the next day. */
export function readOpeningTime(parameter = ''): Moment | undefined {
  const parts = /^(\d{4})-(\d\d?)-(\d\d?)-(\d\d?):(\d\d?)(?::(\d\d?))?$/.exec(parameter)
  if (!parts) return undefined
  const [year = 0, month = 1, day, hour, minute, second] = parts.slice(1).map((part) => Number(part ?? 0))
  return moment(new Date(year, month - 1, day, hour, minute, second))
}

/**
 * One hour from `time`, in whole minutes: the wheels know no seconds, and an end in the same minute would lie before the
 * start. What the user has chosen while the server's time was on its way stays.
 */
export function withOpeningTimes(base: MemoBaseInfo, time: Moment): MemoBaseInfo {
  const start = time.startOf('minute')
  if (base.startTime || readMoment(base.endTime)?.isBefore(start)) return base
  return { ...base, startTime: written(start), endTime: base.endTime || written(start.add(1, 'hour')) }
}

/** `repitEndTime` follows the entry's end, unless it is the end of a series. */
const withEndTime = (base: MemoBaseInfo, endTime: string): MemoBaseInfo => ({
  ...base,
  endTime,
  repitEndTime: base.repitEndType === '2' ? base.repitEndTime : endTime,
})

export const withStart = (base: MemoBaseInfo, start: Moment) =>
  withEndTime({ ...base, startTime: written(start) }, '')

export const withEnd = (base: MemoBaseInfo, end: Moment) => withEndTime(base, written(end))

/** A day that the month lacks rolls over into the next. */
export const twoMonthsAfter = (start: Moment) =>
  moment(new Date(start.year(), start.month() + 2, start.date()))

/** "2025/06/18周三" above "09:30". */
export function timeCells(time?: string | null) {
  const read = readMoment(time)
  return {
    day: read?.format(`YYYY/MM/DD周${weekdayCharacter(read)}`) ?? '',
    clock: read?.format('HH:mm') ?? '',
    whole: read ? displayText(read, '/') : '',
  }
}

/** A new record carries its times as they were shown, too. */
export function displayTexts({ startTime, endTime }: MemoBaseInfo) {
  const start = timeCells(startTime)
  const end = timeCells(endTime)
  return {
    startPickerShowValue: start.whole,
    startPickerShowValue_Day_start: start.day,
    startPickerShowValue_Time_start: start.clock,
    endPickerShowValue: end.whole,
    endPickerShowValue_Day_end: end.day,
    endPickerShowValue_Time_end: end.clock,
  }
}
