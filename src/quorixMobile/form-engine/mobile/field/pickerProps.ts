import type { Field } from '../../runtime/types'

export interface PickerProps {
  field: Field
  text: string
  hint?: string
  /** The glyph at the end of the box under a top label; a cell shows an arrow. */
  icon?: string
  /** Offers the clear control, to a user who may edit. */
  clearable?: boolean
  oneLine?: boolean
}
