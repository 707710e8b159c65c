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
 * The hint in an empty date or time field. If the label is beside the control, there is no default hint, and
 * the administrator's hint is also displayed in a disabled field.
 */
export function momentHint(field: Field, noun: '日期' | '时间') {
  if (!field.isTop) return field.options.placeholder
  return field.itemDisabled ? '' : field.options.placeholder || `请选择${noun}`
}
