import type { Field } from '../../../runtime/types'
import type { Ends } from './ends'

export interface EndOptions {
  startPlaceholder?: string
  endPlaceholder?: string
}

export const endHints = (options: EndOptions, noun: '日期' | '时间'): Ends => [
  options.startPlaceholder || `开始${noun}`,
  options.endPlaceholder || `结束${noun}`,
]

/**
 * Returns the placeholder of a date or time field. If the labels of the form are above the controls, there is
 * a default placeholder, but disabled fields show no placeholder.
 */
export function momentHint(field: Field, noun: '日期' | '时间'): string | undefined {
  if (!field.isTop) return field.options.placeholder
  return field.itemDisabled ? '' : field.options.placeholder || `请选择${noun}`
}
