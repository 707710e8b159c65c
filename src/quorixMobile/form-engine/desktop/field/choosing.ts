import type { Field } from '../../runtime/types'
import type { Choosing } from '../../shared/fields/choices'

/** A field as the shared rules of choices see it, live. */
export const choosing = (field: Field): Choosing => ({
  widget: field.widget,
  get choices() {
    return field.choices
  },
  get modelValue() {
    return field.value
  },
})
