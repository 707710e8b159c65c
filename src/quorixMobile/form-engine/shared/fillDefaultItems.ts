import type { Field } from '../runtime/types'
import { createDefaultFiller } from '../runtime/valueTimes'
import { itemsOf } from './storedItems'

/**
 * Returns true if this field must not get a default value, even if it is empty. This is the case if the field
 * shows data that existed before, for example in a stored record or a copied row. It is also the case in
 * search forms, because a search starts without conditions.
 */
export const getsNoDefault = ({ form, isFilledIn, isStored }: Field): boolean =>
  isStored || isFilledIn || form.designType === 'search'

/** Returns true for an empty list field of a new record or row, unless the user has emptied it. */
export const wantsDefaultItems = (field: Field): boolean =>
  field.isEditing &&
  !getsNoDefault(field) &&
  !itemsOf(field.value).length &&
  createDefaultFiller(field).mayFill(field.widget.model)

/**
 * Fills an empty list field of a new record or row with default items. The user has not entered these items,
 * so any other value may replace them later. Does nothing in a search form.
 */
export function fillDefaultItems(field: Field, items: object[]): void {
  if (items.length && wantsDefaultItems(field))
    createDefaultFiller(field).fill(
      field.widget.model,
      items.map((item) => ({ ...item })),
    )
}
