import { isRecord } from '@/common/json'
import { textOf } from '../storedValue'

export interface RangeValue {
  rangeStart: string
  rangeEnd: string
  /** The quick choice of a date range. */
  searchValue?: unknown
}

/** A missing value is the empty range. Further members of a stored one are kept. */
export function rangeOf(stored: unknown): RangeValue {
  const range = isRecord(stored) ? stored : {}
  return { ...range, rangeStart: textOf(range.rangeStart), rangeEnd: textOf(range.rangeEnd) }
}
