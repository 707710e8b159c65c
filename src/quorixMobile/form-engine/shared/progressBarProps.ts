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
 * Converts the options of a progress field to the props of `WqProgress`. The thickness of the bar is not
 * included, because it is different on the phone and on the desktop.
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
    // `format` must be a function, which only a script can set. A text from the form definition is ignored.
    format: typeof format === 'function' ? (format as (percentage: number) => string) : undefined,
  }
}
