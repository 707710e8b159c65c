import { computed } from 'vue'
import type { Field } from '../../runtime/types'

/**
 * The field's value in the shape that the widget works with: `read` makes that of whatever is stored.
 * Only assigning reports a value, so merely showing a record never changes it.
 */
export const useFieldValue = <Value>(field: Field, read: (stored: unknown) => Value) =>
  computed({ get: () => read(field.value), set: (entered: Value) => field.set(entered) })
