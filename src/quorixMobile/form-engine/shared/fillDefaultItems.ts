import { createDefaultFiller, getsNoDefault } from '../runtime/defaultFiller'
import type { Field } from '../runtime/types'
import { itemsOf } from './storedItems'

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
