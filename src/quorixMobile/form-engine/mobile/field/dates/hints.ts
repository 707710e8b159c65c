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
 * Returns the hint for an empty date or time field. Labels above the controls: the administrator's hint or a
 * default hint, and no hint if the field is disabled. Labels beside the controls: always the administrator's
 * hint, and nothing if there is none.
 */
export function momentHint(field: Field, noun: '日期' | '时间') {
  if (!field.isTop) return field.options.placeholder
  return field.itemDisabled ? '' : field.options.placeholder || `请选择${noun}`
}
