import { isRecord } from '@/common/json'
import { textOf } from '../storedValue'

export interface RangeValue {
  rangeStart: string
  rangeEnd: string
  /**
   * Only for a date range: the value of the selected quick option, such as "this week". It does not depend on
   * the two dates, and is kept when they change.
   */
  searchValue?: unknown
}

/**
 * Returns a stored range. If nothing is stored, both ends are empty texts. Other properties of the stored
 * value are kept.
 */
export function rangeOf(stored: unknown): RangeValue {
  const range = isRecord(stored) ? stored : {}
  return { ...range, rangeStart: textOf(range.rangeStart), rangeEnd: textOf(range.rangeEnd) }
}
