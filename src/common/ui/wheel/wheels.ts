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
