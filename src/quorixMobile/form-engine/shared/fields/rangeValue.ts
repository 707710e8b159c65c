import { isRecord } from '@/common/json'
import { textOf } from '../storedValue'

export interface RangeValue {
  rangeStart: string
  rangeEnd: string
  /**
   * Only for date ranges: the quick option that the user has selected, such as "this week". It is stored
   * separately from the two dates and stays the same when they change.
   */
  searchValue?: unknown
}

/**
 * Reads a stored range. If nothing is stored, the start and the end are empty texts. Keeps all other
 * properties of the stored value.
 */
export function rangeOf(stored: unknown): RangeValue {
  const range = isRecord(stored) ? stored : {}
  return { ...range, rangeStart: textOf(range.rangeStart), rangeEnd: textOf(range.rangeEnd) }
}
