/**
 * A result as people would write it: 46.1 + 128.2 is 174.29999999999998 to the machine. Twelve digits are far from
 * its errors; a sum of billions keeps its cents all the same.
 */
export function plainNumber(result: number): number {
  const isLarge = Math.abs(result) >= 1e10
  return Number(isLarge ? result.toFixed(2) : result.toPrecision(12))
}
