import type { WidgetOptions } from '../../core/types'

/**
 * Returns the start and the end of a slider. A missing limit is replaced by 0 or 100. If the other limit
 * leaves no room for that, the slider gets a length of 100.
 */
export function sliderRange(options: WidgetOptions): { min: number; max: number } {
  const [min, max] = [Number(options.min), Number(options.max)]
  const start = min || (max < 0 ? max - 100 : 0)
  return { min: start, max: max || (start < 100 ? 100 : start + 100) }
}
