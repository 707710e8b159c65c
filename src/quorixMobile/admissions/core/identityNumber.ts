// The number of a resident identity card consists of a region, the birth date, a serial number and a check
// character.
const WEIGHTS = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
const CHECK_CHARACTERS = '10X98765432'

const PROVINCES = new Set(
  '11 12 13 14 15 21 22 23 31 32 33 34 35 36 37 41 42 43 44 45 46 50 51 52 53 54 61 62 63 64 65 71 81 82'.split(
    ' ',
  ),
)

function exists(year: number, month: number, day: number): boolean {
  const date = new Date(year, month - 1, day)
  return date.getMonth() === month - 1 && date.getDate() === day
}

/**
 * Returns the birth date as "YYYY-MM-DD", or undefined if the number does not have 18 characters or its date
 * does not exist.
 */
export function birthDayIn(number: string): string | undefined {
  const [, year, month, day] = /^.{6}((?:18|19|20)\d\d)(\d\d)(\d\d).{4}$/.exec(number) ?? []
  if (!year || !month || !day || !exists(Number(year), Number(month), Number(day))) return undefined
  return `${year}-${month}-${day}`
}

export function isIdentityNumber(number: string): boolean {
  if (!/^[1-9]\d{16}[\dX]$/.test(number) || !birthDayIn(number)) return false
  const sum = WEIGHTS.reduce((total, weight, index) => total + weight * Number(number[index]), 0)
  return number[17] === CHECK_CHARACTERS[sum % 11] && PROVINCES.has(number.slice(0, 2))
}
