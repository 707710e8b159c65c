// A form can open with a field that already links to a record, and a table row can be added with such a link. This
// file decides which fields such a link may fill. A link that the user selects later may fill all fields that the
// administrator has named.
import { toRaw } from 'vue'
import { ownValue } from '@/common/ownNames'
import { wereCopiedFromRecord } from '../../core/assignRows'
import { isBlank } from '../../core/rules'
import type { Field } from '../../runtime/types'
import type { RecordLinkOptions } from './types'

const isRefreshedOnEdit = ({ widget }: Field) =>
  Boolean((widget.options as RecordLinkOptions).editRefreshFlag)

/**
 * Returns true if the linked record must fill other fields of the form as soon as the form opens or the table
 * row is added. Usually returns false for stored records and copied rows, because the user may have changed
 * these other fields.
 */
export const fillsAtStart = (field: Field): boolean =>
  !field.isFilledIn && (!field.isStored || isRefreshedOnEdit(field))

/**
 * Returns true if the linked record must fill only empty fields and tables. There are three cases:
 * - The row was imported from a file. It may contain an agreed price, but the linked record only contains the
 *   usual price.
 * - A new form was opened with this row. It may contain an agreed price, too.
 * - A new row that already contains a link is added to a stored record, for example by a script, and
 *   `editRefreshFlag` is not set.
 */
export function fillsOnlyGaps(field: Field): boolean {
  const { row } = field.scope
  return Boolean(row?.isImported || row?.isGiven || (field.form.editFlag && !isRefreshedOnEdit(field)))
}

/** Returns true if the linked record must not replace the value of the field `target`. */
export function mustKeepValue(field: Field, target: string): boolean {
  const { form, scope, widget } = field
  if (isBlank(scope.models[target])) return false
  if (fillsOnlyGaps(field)) return true
  // Keeps a value with which a new form has opened. Example: a delivery starts with the values of its order. Its
  // address was agreed for this order, but the linked customer contains the usual address.
  if (!scope.row) return !field.isStored && !isBlank(ownValue(form.formValue, target))
  // Keeps a value that has come into the table row together with the link. Example: the lines of an order contain
  // products and agreed prices. In an invoice for this order, the product must not replace the price.
  return wereCopiedFromRecord(toRaw(scope.models), [widget.model, target])
}
