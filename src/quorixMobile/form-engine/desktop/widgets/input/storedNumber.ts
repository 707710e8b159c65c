/**
 * What a numeric text is stored as: a number, unless that would change its digits. "0571" and the number of an
 * identity card stay texts.
 */
export function storedNumber(typed: string): number | string {
  const digits = typed.replace(/\D/g, '')
  const isExact = digits.length > 0 && digits.length <= 15 && !/^-?0\d/.test(typed)
  return isExact && Number.isFinite(Number(typed)) ? Number(typed) : typed
}
