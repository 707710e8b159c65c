import { openQuestion } from '../runtime/newestWord'
import type { Field } from '../runtime/types'
import { itemsOf } from './storedItems'

/**
 * Gives an empty list field of a new record or row a default. What a user, a copied row or a stored record has left
 * empty stays so, and a search starts without conditions. It counts as no entry of the user's. A default that the
 * server has to be asked for brings its `question`.
 */
export function fillEmpty(field: Field, items: object[], question = openQuestion(field)) {
  const staysEmpty = field.isStored || field.isFilledIn || field.form.designType === 'search'
  if (items.length && field.isEditing && !staysEmpty && !itemsOf(field.value).length)
    question.fill(
      field.widget.model,
      items.map((item) => ({ ...item })),
    )
}
