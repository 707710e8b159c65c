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
 * Returns the placeholder of an empty date or time field. This is the text that the administrator has
 * entered. If the labels of the form are above the controls, there is also a default text, and a disabled
 * field has no placeholder.
 */
export function momentHint(field: Field, noun: '日期' | '时间'): string | undefined {
  if (!field.isTop) return field.options.placeholder
  return field.itemDisabled ? '' : field.options.placeholder || `请选择${noun}`
}
