import type { Field } from '../../runtime/types'

export interface PickerProps {
  field: Field
  text: string
  hint?: string
  /** The icon at the end of the box. Only used if the labels of the form are above the controls. */
  icon?: string
  /** If set, a button clears the value. The button is hidden if the user may not edit the field. */
  clearable?: boolean
  oneLine?: boolean
}
