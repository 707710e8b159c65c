import type { Field } from '../../../runtime/types'

/** Whether the radios or check boxes stand in the form itself; otherwise a tap opens a picker. */
export const showsGroup = (field: Field) =>
  field.isEditing && (field.isTop || field.options.selectType === '2')
