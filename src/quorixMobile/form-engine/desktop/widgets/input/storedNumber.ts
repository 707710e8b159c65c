/**
 * Returns the value that is stored when the user types into a numeric input. It is a number, unless this
 * would change its digits: "0571" and the number of an identity card are stored as texts.
 */
export function storedNumber(typed: string): number | string {
  const digits = typed.replace(/\D/g, '')
  const isExact = digits.length > 0 && digits.length <= 15 && !/^-?0\d/.test(typed)
  return isExact && Number.isFinite(Number(typed)) ? Number(typed) : typed
}
