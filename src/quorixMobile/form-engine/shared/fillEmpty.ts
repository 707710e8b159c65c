import type { Field } from '../runtime/types'
import { createDefaultFiller } from '../runtime/valueTimes'
import { itemsOf } from './storedItems'

/**
 * True if the field gets no default value, even if it is empty. That applies to stored records, to copied
 * rows and to everything that the user has already filled in. It also applies to search forms, because a
 * search starts without conditions.
 */
export const getsNoDefault = ({ form, isFilledIn, isStored }: Field) =>
  isStored || isFilledIn || form.designType === 'search'

/**
 * Fills an empty list field of a new record or row with default items. They do not count as entered by the
 * user, so any other value may replace them. Does nothing in a search form.
 */
export function fillEmpty(field: Field, items: object[]) {
  if (items.length && field.isEditing && !getsNoDefault(field) && !itemsOf(field.value).length)
    createDefaultFiller(field).fill(
      field.widget.model,
      items.map((item) => ({ ...item })),
    )
}
