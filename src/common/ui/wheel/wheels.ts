export type WheelValue = string | number

export interface WheelOption {
  text: string
  value: WheelValue
}

/** The options of one wheel: a fixed list, or one that depends on the values of the wheels to its left. */
export type Wheel = WheelOption[] | ((left: WheelValue[]) => WheelOption[])

function nearestOption(options: WheelOption[], wanted: WheelValue | undefined): WheelOption | undefined {
  const exact = options.find((option) => option.value === wanted)
  if (exact || typeof wanted !== 'number' || !options.length) return exact ?? options[0]
  const distance = (option: WheelOption) => Math.abs(Number(option.value) - wanted)
  return options.reduce((best, option) => (distance(option) < distance(best) ? option : best))
}

/**
 * Fills the wheels from left to right and rests each on its wanted value. A number that is not on offer moves to
 * the nearest one (the 31st becomes the 28th in February); anything else moves to the first option.
 */
export function settleWheels(wheels: Wheel[], wanted: (WheelValue | undefined)[]) {
  const columns: WheelOption[][] = []
  const values: WheelValue[] = []
  for (const wheel of wheels) {
    const options = typeof wheel === 'function' ? wheel(values) : wheel
    const option = nearestOption(options, wanted[columns.length])
    if (!option) break
    columns.push(options)
    values.push(option.value)
  }
  return { columns, values }
}

/** More than the strongest flick turns a wheel. */
const REACH = 100

/** What a wheel draws. Of thousands of options it has only those around the chosen one, and goes on from there. */
export function optionsAround(options: WheelOption[], value: WheelValue | undefined): WheelOption[] {
  if (options.length <= 2 * REACH) return options
  const at = options.findIndex((option) => option.value === value)
  // In steps: most turns leave the wheel as it is.
  const nearest = Math.round(at / REACH) * REACH
  const middle = Math.min(Math.max(nearest, REACH), options.length - REACH)
  return options.slice(middle - REACH, middle + REACH)
}
