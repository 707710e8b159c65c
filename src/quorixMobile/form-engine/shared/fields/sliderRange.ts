import type { WidgetOptions } from '../../core/types'

/** A bar needs two ends: without bounds it runs from 0 to 100, or over 100 from the one bound that is set. */
export function sliderRange(options: WidgetOptions): { min: number; max: number } {
  const [min, max] = [Number(options.min), Number(options.max)]
  const start = min || (max < 0 ? max - 100 : 0)
  return { min: start, max: max || (start < 100 ? 100 : start + 100) }
}
