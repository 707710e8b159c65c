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
  const withoutGiven = targets.filter(({ widget }) => !wasGiven(field, widget.model))
  const areAllOpen = withoutGiven.length === targets.length
  if (!field.isStored || areAllOpen) return withoutGiven
  // The fields of a stored record are only filled if all are empty. But an empty field that is required and locked is always
  // filled, because the user could not save otherwise. This happens if the field was added to the form after the record was
  // saved.
  return targets.filter(
    ({ widget }) => isBlank(field.scope.models[widget.model]) && isRequiredAndLocked(widget),
  )
}
