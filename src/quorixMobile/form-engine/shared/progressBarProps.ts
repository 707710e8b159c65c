import type { ProgressColor } from '@/common/ui/progress/progressColor'
import { removeRoundingErrors } from '../core/numbers'
import type { WidgetOptions } from '../core/types'

export interface ProgressOptions {
  textInside?: boolean
  mobileStrokeWidth?: number | string
  textColor?: string
  customColor?: string
  customColors?: ProgressColor
}

/**
 * Returns the props of `WqProgress` for a progress field. The thickness of the bar is missing, because it
 * differs by platform.
 */
export function progressBarProps(options: WidgetOptions & ProgressOptions, value: unknown) {
  const { type, textInside, textColor, customColor, customColors } = options
  const format: unknown = options.format
  return {
    type: type || undefined,
    percentage: removeRoundingErrors(Number(value) || 0),
    color: Array.isArray(customColors) && customColors.length > 1 ? customColors : customColor,
    textInside,
    textColor,
    // Only a script can set a function here. If the definition contains a text, it is ignored.
    format: typeof format === 'function' ? (format as (percentage: number) => string) : undefined,
  }
}
