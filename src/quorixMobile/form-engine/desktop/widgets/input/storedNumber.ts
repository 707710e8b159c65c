/**
 * Returns the value that is stored when the user types into a numeric input. This is usually a number. If a
 * number could not keep all digits, the text is stored instead. Examples: "0571", or the number of an
 * identity card.
 */
export function storedNumber(typed: string): number | string {
  const digits = typed.replace(/\D/g, '')
  const isExact = digits.length > 0 && digits.length <= 15 && !/^-?0\d/.test(typed)
  return isExact && Number.isFinite(Number(typed)) ? Number(typed) : typed
}
