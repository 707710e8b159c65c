// Converts a size from the page designer to CSS text. The two functions differ only for the number 0.
import type { Size } from './types'

const isNumeric = (size: Size) => String(size).trim() !== '' && !Number.isNaN(Number(size))

/** Adds the unit to a number, also to 0. Any other text, such as "50%", is returned unchanged. */
export function addUnit(size?: Size | null, unit = 'px'): string {
  const given = size ?? ''
  return isNumeric(given) ? `${String(given).trim()}${unit}` : String(given)
}

/** Adds "px" to a number. The number 0 means that no size is set, so it becomes an empty text. */
export const toPx = (size?: Size | null) => (size ? addUnit(size) : '')
