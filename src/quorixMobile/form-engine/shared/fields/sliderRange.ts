import type { WidgetOptions } from '../../core/types'

/**
 * Returns the lowest and the highest value of a slider. By default, these are 0 and 100. If the administrator
 * has configured only one of them and it is outside this range, the other is 100 away from it. Example: a
 * slider that starts at 200 ends at 300.
 */
export function sliderRange(options: WidgetOptions): { min: number; max: number } {
  const [min, max] = [Number(options.min), Number(options.max)]
  const start = min || (max < 0 ? max - 100 : 0)
  return { min: start, max: max || (start < 100 ? 100 : start + 100) }
}
