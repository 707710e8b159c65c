import type { Field } from '../../../runtime/types'

/**
 * Returns true if the field displays its radio buttons or check boxes directly in the form. If false, the
 * field shows the selected options as a text, and a tap on this text opens a picker (if the field can be
 * edited). Drop-down fields may have hundreds of options, so the position of the labels does not matter for them.
 */
export const showsOptionsInForm = (field: Field) =>
  field.isEditing && ((field.isTop && field.widget.type !== 'select') || field.options.selectType === '2')
