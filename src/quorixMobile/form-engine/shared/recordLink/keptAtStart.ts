// A form can open with a field that already links to a record, and a table row can be added with such a link. This
// file decides which values such a link must not replace. A link that the user selects later may fill all fields that the
// administrator has named.
import { isBlank } from '../../core/rules'
import type { Field } from '../../runtime/types'
import { wasGiven } from '../../runtime/wasGiven'

/**
 * Returns true if the linked record must not replace the value of the field `target` by `newValue`. Example: a delivery
 * starts with the values of its order. Its address was agreed for this order, but the linked customer contains the usual
 * address.
 */
export function mustKeepValue(field: Field, target: string, newValue: unknown): boolean {
  if (field.wasSavedBefore) return false
  // An empty value must not replace a default value.
  if (isBlank(newValue)) return true
  if (!wasGiven(field, target)) return false
  // A row can link to the record from which it was made. This link was not given, and fills the row as usual.
  return !field.scope.row || wasGiven(field, field.widget.model)
}

/**
 * Returns true if a saved record already contains a person in the field `target`. The name of somebody who has left the unit
 * must not replace this person, who may be stored with a photo and a user id.
 */
export const hasStoredPerson = ({ scope, wasSavedBefore }: Field, target: string): boolean =>
  wasSavedBefore && !isBlank(scope.models[target])

/**
 * Returns true if the linked record must not replace the rows of this table of the main form. A link in a new table
 * row only fills an empty table, because the user may already have changed the rows.
 */
export const mustKeepTable = ({ form, scope, wasSavedBefore }: Field, table: string): boolean =>
  !!scope.row && !wasSavedBefore && !isBlank(form.models[table])
