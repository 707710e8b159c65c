import { EMPTY_MARK } from '../../../shared/storedValue'

/** One end of a range: 0 is the start, 1 is the end. */
export type End = 0 | 1
export type Ends<T = string> = [T, T]

/** Returns the start and the end of a stored range. If the stored value is not a list, both are empty. */
export const endsOf = <T>(value: unknown, read: (end: unknown) => T): Ends<T> =>
  Array.isArray(value) ? [read(value[0]), read(value[1])] : [read(''), read('')]

/**
 * Returns the range to store after the user has changed its start or its end. If both are empty now, returns
 * an empty list, because a required field with `['', '']` would count as filled in.
 */
export function withEnd<T>(ends: Ends<T>, end: End, value: T): T[] {
  const changed = end === 0 ? [value, ends[1]] : [ends[0], value]
  return changed.some(Boolean) ? changed : []
}

/**
 * Returns the text of a range for read-only mode. Only used if the labels of the form are above the controls.
 */
export const rangeTextWithEmptyMarks = (texts: string[]): string =>
  texts.map((text) => text || EMPTY_MARK).join('\u00a0至\u00a0')
