/** A stored length as a style length: a bare number is in pixels. */
export function addUnit(length: number | string | null | undefined): string | undefined {
  if (length === undefined || length === null || length === '') return undefined
  return /^-?(\d+(\.\d+)?|\.\d+)$/.test(String(length)) ? `${length}px` : String(length)
}
