import type { FieldView } from './useFieldValue'

export interface PickerProps {
  field: FieldView
  text: string
  hint?: string
  /** The glyph at the end of the box under a top label; a cell shows an arrow. */
  icon?: string
  /** Offers the clear control, to a user who may edit. */
  clearable?: boolean
  oneLine?: boolean
}
