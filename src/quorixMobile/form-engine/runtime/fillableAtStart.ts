import { isBlank } from '../core/rules'
import type { FormWidget } from '../core/types'
import type { Field } from './types'
import { wasGiven } from './wasGiven'

/** Returns true if the field must have a value, but the user cannot enter one. */
const isRequiredAndLocked = ({ rules, options }: FormWidget) =>
  Boolean(options.disabled || options.isShowText) && !!rules?.some(({ required }) => required)

/**
 * When a form opens or a row is added, `field` sends a request whose response contains values for other fields (`targets`).
 * Returns those that may get their value. Example: the agreed price in an old order must not be replaced by the price of
 * today.
 */
export function fillableAtStart<Target extends { widget: FormWidget }>(
  field: Field,
  targets: Target[],
): Target[] {
  /** True for a value that is in the record, or comes from the page or a spreadsheet. False for a default value. */
  const isGiven = ({ widget }: Target) => wasGiven(field, widget.model)
  if (!field.wasSavedBefore || !targets.some(isGiven)) return targets.filter((target) => !isGiven(target))
  // If a stored record has a value in some of these fields, the others may be empty on purpose. But an empty field that is
  // required and locked is always filled, because the user could not save otherwise. This happens if the field was added to
  // the form after the record was saved.
  return targets.filter(
    ({ widget }) => isBlank(field.scope.models[widget.model]) && isRequiredAndLocked(widget),
  )
}
