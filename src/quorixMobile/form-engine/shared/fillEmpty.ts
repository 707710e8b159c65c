import type { Field } from '../runtime/types'
import { itemsOf } from './storedItems'

/**
 * Gives an empty list field a default. What a user or a copied row has left empty stays so, and a search starts
 * without conditions. It counts as no entry of the user's.
 */
export function fillEmpty(field: Field, items: object[]) {
  const staysEmpty = field.isFilledIn || field.form.designType === 'search'
  if (items.length && field.isEditing && !staysEmpty && !itemsOf(field.value).length)
    field.fill(items.map((item) => ({ ...item })))
}
