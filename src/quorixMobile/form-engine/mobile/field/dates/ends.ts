import { EMPTY_MARK } from '../../../shared/storedValue'

/** One end of a range: 0 is the start, 1 is the end. */
export type End = 0 | 1
export type Ends<T = string> = [T, T]

/** Reads the start and the end of a range from a stored list. Any other value counts as an empty range. */
export const endsOf = <T>(value: unknown, read: (end: unknown) => T): Ends<T> =>
  Array.isArray(value) ? [read(value[0]), read(value[1])] : [read(''), read('')]

/**
 * Returns the list to store after one end has changed. If both ends are empty, so is the list. Otherwise a
 * required field would count as filled in.
 */
export function withEnd<T>(ends: Ends<T>, end: End, value: T): T[] {
  const changed = end === 0 ? [value, ends[1]] : [ends[0], value]
  return changed.some(Boolean) ? changed : []
}

/** The text of a range in read-only mode, if the label is above it. */
export const rangeText = (texts: string[]) => texts.map((text) => text || EMPTY_MARK).join('\u00a0至\u00a0')
