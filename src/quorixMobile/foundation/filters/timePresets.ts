import type { TimeCondition } from '../types/task'

/**
 * The server's code for a period, for example "2001" for this week. The first digit is the unit of time (1
 * day, 2 week, 3 month), and the last digit says which one (1 this, 2 last, 3 next). The server calculates
 * the dates. "9999" is a custom range. "0" and an empty text mean any time.
 */
export type TimePresetCode = '' | '0' | `${1 | 2 | 3}00${1 | 2 | 3}` | '9999'

export interface TimePreset {
  value: TimePresetCode
  name: string
}

export const CUSTOM_RANGE = '9999'

const PERIODS: TimePreset[] = [
  { value: '1001', name: '今天' },
  { value: '1002', name: '昨天' },
  { value: '1003', name: '明天' },
  { value: '2001', name: '本周' },
  { value: '2002', name: '上周' },
  { value: '2003', name: '下周' },
  { value: '3001', name: '本月' },
  { value: '3002', name: '上月' },
  { value: '3003', name: '下月' },
]

export const FILTER_PRESETS: TimePreset[] = [
  { value: '0', name: '全部' },
  ...PERIODS,
  { value: CUSTOM_RANGE, name: '自定义' },
]

/**
 * The periods of `TimeInterval`. Its code for "no condition" and its name for the custom range differ from
 * `FILTER_PRESETS`.
 */
export const INTERVAL_PRESETS: TimePreset[] = [
  { value: '', name: '全部' },
  ...PERIODS,
  { value: CUSTOM_RANGE, name: '自定义时间' },
]

/** The value of the time section in a filter. The dates have the format "YYYY-MM-DD", or are empty. */
export interface TimeFilter {
  specificCondition: TimePresetCode
  minTime: string
  maxTime: string
}

/** The choice that `TimeInterval` emits. */
export interface TimeChoice {
  timeInterval: TimePresetCode
  name: string
  timeMin: string
  timeMax: string
}

export const ANY_TIME: TimeFilter = { specificCondition: '', minTime: '', maxTime: '' }

export const REVERSED_RANGE = '开始时间不能大于结束时间'

/**
 * Returns true if the start date is after the end date. Dates of the format "YYYY-MM-DD" can be compared as
 * texts.
 */
export const isReversed = (start: string, end: string) => Boolean(start && end) && start > end

/** Returns false for the two codes that mean "all". */
export const limitsTime = (code: TimePresetCode) => code !== '' && code !== '0'

/**
 * Returns the condition that is sent to the server. Only a custom range contains dates. For all other periods
 * the code is enough.
 */
export function timeCondition(code: TimePresetCode, start = '', end = ''): Required<TimeCondition> {
  const isCustom = code === CUSTOM_RANGE
  return { specificCondition: code, startTime: isCustom ? start : '', endTime: isCustom ? end : '' }
}
