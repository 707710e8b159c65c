import { removeRoundingErrors } from '../core/numbers'

/** Displayed in read-only mode if a field is empty. */
export const EMPTY_MARK = '--'

/**
 * Converts a stored value to text. Removes rounding errors from calculated numbers. Returns "" for lists and
 * objects.
 */
export function textOf(stored: unknown): string {
  if (typeof stored === 'number') return String(removeRoundingErrors(stored))
  return typeof stored === 'string' || typeof stored === 'boolean' ? String(stored) : ''
}

export const listOrEmpty = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : [])
