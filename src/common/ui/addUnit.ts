/**
 * Converts a stored length to a CSS length. A number without a unit is in pixels. Returns undefined if no
 * length is stored.
 */
export function addUnit(length: number | string | null | undefined): string | undefined {
  if (length === undefined || length === null || length === '') return undefined
  return /^-?(\d+(\.\d+)?|\.\d+)$/.test(String(length)) ? `${length}px` : String(length)
}

/**
 * Converts a stored width or height to a CSS length. Returns undefined for the number 0, which means that no
 * size was set.
 */
export const cssSizeUnlessZero = (length: Parameters<typeof addUnit>[0]): string | undefined =>
  addUnit(length || undefined)
