// Converts a size from the page designer to CSS text. For the number 0, `addUnit` returns "0px", but `toPx`
// returns an empty text.
import type { Size } from './types'

const isNumeric = (size: Size) => String(size).trim() !== '' && !Number.isNaN(Number(size))

/**
 * Adds a CSS unit to a number, also to 0. Text that is not a number, such as "50%", is returned unchanged.
 */
export function addUnit(size?: Size | null, unit = 'px'): string {
  const given = size ?? ''
  return isNumeric(given) ? `${String(given).trim()}${unit}` : String(given)
}

/** Adds "px" to a number. The number 0 means that no size is set, so it becomes an empty text. */
export const toPx = (size?: Size | null): string => (size ? addUnit(size) : '')
