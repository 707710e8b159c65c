// A designer's size as style text. The two look alike, and differ for the number 0.
import type { Size } from './types'

const isNumeric = (size: Size) => String(size).trim() !== '' && !Number.isNaN(Number(size))

/** A number gets the unit, 0 too; any other text stays. */
export function addUnit(size?: Size | null, unit = 'px'): string {
  const given = size ?? ''
  return isNumeric(given) ? `${String(given).trim()}${unit}` : String(given)
}

/** The number 0 means no size. */
export const toPx = (size?: Size | null) => (size ? addUnit(size) : '')
