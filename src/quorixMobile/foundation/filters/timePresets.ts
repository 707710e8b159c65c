import type { TimeCondition } from '../types/task'

/** The first digit is the unit (day, week, month), the last the period (this, last, next). The server works out the dates. */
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

/** `TimeInterval` has its own code for "no condition", and its own word for the range. */
export const INTERVAL_PRESETS: TimePreset[] = [
  { value: '', name: '全部' },
  ...PERIODS,
  { value: CUSTOM_RANGE, name: '自定义时间' },
]

/** What the time section of a filter holds. The dates are "YYYY-MM-DD", or empty. */
export interface TimeFilter {
  specificCondition: TimePresetCode
  minTime: string
  maxTime: string
}

/** What `TimeInterval` hands back. */
export interface TimeChoice {
  timeInterval: TimePresetCode
  name: string
  timeMin: string
  timeMax: string
}

export const NO_TIME: TimeFilter = { specificCondition: '', minTime: '', maxTime: '' }

export const REVERSED_RANGE = '开始时间不能大于结束时间'

/** Days in this form sort as texts. */
export const isReversed = (start: string, end: string) => Boolean(start && end) && start > end

export const limitsTime = (code: TimePresetCode) => code !== '' && code !== '0'

/** A preset travels as its code alone; only a custom range carries dates. */
export function timeCondition(code: TimePresetCode, start = '', end = ''): Required<TimeCondition> {
  const isCustom = code === CUSTOM_RANGE
  return { specificCondition: code, startTime: isCustom ? start : '', endTime: isCustom ? end : '' }
}
