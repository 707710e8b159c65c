import { EMPTY_MARK } from '../../../shared/storedValue'

/** The start of a range is its end 0. */
export type End = 0 | 1
export type Ends<T = string> = [T, T]

/** The two ends in a stored list; anything else is an empty range. */
export const endsOf = <T>(value: unknown, read: (end: unknown) => T): Ends<T> =>
  Array.isArray(value) ? [read(value[0]), read(value[1])] : [read(''), read('')]

/** The list to store with one end changed. Without either end it is empty, so that a required field notices. */
export function withEnd<T>(ends: Ends<T>, end: End, value: T): T[] {
  const changed = end === 0 ? [value, ends[1]] : [ends[0], value]
  return changed.some(Boolean) ? changed : []
}

/** The read-only text under a top label. */
export const rangeText = (texts: string[]) => texts.map((text) => text || EMPTY_MARK).join('\u00a0至\u00a0')
