import type { WidgetOptions } from '../../core/types'

/**
 * Returns the lowest and the highest value of a slider. The default is 0 to 100. If the administrator has
 * configured only one of the two values and it is outside this range, the slider has a length of 100.
 * Example: a slider that starts at 200 ends at 300.
 */
export function sliderRange(options: WidgetOptions): { min: number; max: number } {
  const [min, max] = [Number(options.min), Number(options.max)]
  const start = min || (max < 0 ? max - 100 : 0)
  return { min: start, max: max || (start < 100 ? 100 : start + 100) }
}
