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
 * Returns the placeholder that the administrator has entered for a date or time field.
 * Forms whose labels are above the controls also have a default placeholder. But they show no placeholder in
 * disabled fields.
 */
export function momentHint(field: Field, noun: '日期' | '时间'): string | undefined {
  if (!field.isTop) return field.options.placeholder
  return field.itemDisabled ? '' : field.options.placeholder || `请选择${noun}`
}
