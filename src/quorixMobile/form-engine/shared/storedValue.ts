import { removeRoundingErrors } from '../core/numbers'

/** The text that is displayed for an empty field in a read-only form. */
export const EMPTY_MARK = '--'

/**
 * Returns a stored value as text. Returns "" for a list or an object. Rounding errors of calculated numbers
 * are removed.
 */
export function textOf(stored: unknown): string {
  if (typeof stored === 'number') return String(removeRoundingErrors(stored))
  return typeof stored === 'string' || typeof stored === 'boolean' ? String(stored) : ''
}

export const listOf = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : [])
