import type { Field } from '../../../runtime/types'

/**
 * Returns true if the radio buttons or check boxes are displayed directly in the form. Otherwise the field
 * shows the selected options as a text. In editing mode, a tap on this text opens a picker.
 */
export const showsGroup = (field: Field) =>
  field.isEditing && (field.isTop || field.options.selectType === '2')
