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
 * Finds the value at which each wheel stops, from left to right. If a wheel does not have the wanted number,
 * it stops at the nearest one: in February, the 31st becomes the 28th. If a wanted text is missing, the wheel
 * stops at its first option.
 */
export function wheelColumnsAndValues(
  wheels: Wheel[],
  wanted: (WheelValue | undefined)[],
): { columns: WheelOption[][]; values: WheelValue[] } {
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

/**
 * If a list is long, twice this many options are rendered. At least half of this number are above the selected
 * one, and as many below it, unless the list ends earlier. A swipe hardly turns a wheel that far.
 */
const REACH = 100

/**
 * Returns the options that a wheel renders. If the list is long, these are only the options around the
 * selected one. When the user has turned the wheel, the options around the new value are rendered.
 */
export function optionsAround(options: WheelOption[], value: WheelValue | undefined): WheelOption[] {
  if (options.length <= 2 * REACH) return options
  const at = options.findIndex((option) => option.value === value)
  // The range changes in steps, so that most turns render nothing new.
  const nearest = Math.round(at / REACH) * REACH
  const middle = Math.min(Math.max(nearest, REACH), options.length - REACH)
  return options.slice(middle - REACH, middle + REACH)
}
