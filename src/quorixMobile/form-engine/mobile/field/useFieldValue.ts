import { computed } from 'vue'
import type { Field } from '../../runtime/types'

/**
 * Returns the value of a field for use with `v-model`. `read` converts the stored value into the type that
 * the widget needs. The converted value is not stored until the widget assigns a value, so opening a record
 * never changes it.
 */
export const useFieldValue = <Value>(field: Field, read: (stored: unknown) => Value) =>
  computed({ get: () => read(field.value), set: (entered: Value) => field.set(entered) })
