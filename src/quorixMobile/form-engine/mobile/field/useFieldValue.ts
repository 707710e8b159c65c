import { computed } from 'vue'
import type { Field } from '../../runtime/types'

/**
 * Returns the value of a field for `v-model`. Stored values may have any shape, so `read` converts them into
 * the shape that the widget needs. The value is written only when the widget assigns one, so displaying a
 * record never changes it.
 */
export const useFieldValue = <Value>(field: Field, read: (stored: unknown) => Value) =>
  computed({ get: () => read(field.value), set: (entered: Value) => field.set(entered) })
