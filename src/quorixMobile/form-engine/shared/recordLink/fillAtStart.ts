import { watch } from 'vue'
import type { Field } from '../../runtime/types'
import { fillOtherFields } from './fillOtherFields'
import type { RecordLinkOptions, TrackedLink } from './types'

/**
 * Fills other fields with values of the linked record if the form has opened with this link, or if the table row was added
 * with it. Usually does nothing for stored records and copied rows, because the user may have changed these other fields.
 */
export function fillAtStart(field: Field, initial: TrackedLink): void {
  const { editRefreshFlag } = field.widget.options as RecordLinkOptions
  if (field.wasEnteredEarlier || (field.wasSavedBefore && !editRefreshFlag)) return

  const isEditable = () => field.form.addorquery === 'add'
  const fill = () => initial.isCurrent() && fillOtherFields(field, initial, { isInitial: true })
  // A read-only form shows what is stored. The fields are filled when the user starts to edit.
  if (isEditable()) fill()
  else watch(isEditable, fill, { once: true })
}
