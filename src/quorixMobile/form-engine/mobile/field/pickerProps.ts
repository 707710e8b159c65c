import type { Field } from '../../runtime/types'

export interface PickerProps {
  field: Field
  text: string
  hint?: string
  /**
   * The icon at the end of the box, if the label is above it. If the label is beside it, the box has an
   * arrow.
   */
  icon?: string
  /** If set, there is a button that clears the value, but only if the user may edit the field. */
  clearable?: boolean
  oneLine?: boolean
}
