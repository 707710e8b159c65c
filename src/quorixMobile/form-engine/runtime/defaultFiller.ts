// For fields that fill in their default value themselves, for example the current location.
import { createScopeFiller, type FieldFiller } from './fieldFiller'
import type { Field } from './types'

/**
 * Returns true if this field must not get a default value, even if it is empty. This is the case if the field
 * shows data that existed before, for example in a stored record or a copied row. It is also the case in
 * search forms, because a search starts without conditions.
 */
export const getsNoDefault = ({ form, wasEnteredEarlier, wasSavedBefore }: Field): boolean =>
  wasSavedBefore || wasEnteredEarlier || form.designType === 'search'

/** A value from the user or from a response is more important than a default, no matter which comes first. */
export const createDefaultFiller = (field: Field): FieldFiller => createScopeFiller(field, [], 0)
