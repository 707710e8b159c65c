import { plainNumber } from '../core/plainNumber'

/** What the read-only display shows for nothing. */
export const EMPTY_MARK = '--'

/** A stored value as a text; a list or a record is none. A calculated field holds its exact result. */
export function textOf(stored: unknown): string {
  if (typeof stored === 'number') return String(plainNumber(stored))
  return typeof stored === 'string' || typeof stored === 'boolean' ? String(stored) : ''
}

export const listOf = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : [])
