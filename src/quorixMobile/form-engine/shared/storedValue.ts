/** What the read-only display shows for nothing. */
export const EMPTY_MARK = '--'

/** A stored value as a text; a list or a record is none. */
export const textOf = (stored: unknown) =>
  typeof stored === 'string' || typeof stored === 'number' || typeof stored === 'boolean'
    ? String(stored)
    : ''

export const listOf = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : [])
