import type { Field } from '../runtime/types'
import { itemsOf } from './storedItems'

/**
 * Gives an empty list field a default, while its form is filled in for the first time: what a user or a stored row
 * has left empty stays so. It counts as no entry of the user's.
 */
export function fillEmpty(field: Field, items: object[]) {
  const isLeftEmpty = field.form.isRestored || field.scope.row?.isFilledIn
  if (items.length && field.addorquery === 'add' && !isLeftEmpty && !itemsOf(field.value).length)
    field.fill(items.map((item) => ({ ...item })))
}
