import { hasSameJson } from '@/common/clone'
import { ownValue } from '@/common/ownNames'
import { isAlwaysLocked } from '../core/definition'
import { newRow } from '../core/newRow'
import type { Row } from '../core/rows'
import { isBlank } from '../core/rules'
import type { FormWidget } from '../core/types'
import type { RowOrigin } from './rows/rowSource'
import type { Field } from './types'

/**
 * Returns true if the form or the table row has started with a value for the field `model`, and somebody has given
 * this value: the page, a script, a spreadsheet or another record. Returns false for a default value of the form.
 *
 * While a form opens or a row is added, linked records and requests must not replace given values. Example: an order
 * contains an agreed price, but its product only has the usual one.
 */
export function wasGiven({ form, scope }: Pick<Field, 'form' | 'scope'>, model: string): boolean {
  const given = scope.row ? scope.row.givenValues : form.formValue
  // Also checks the current value, because fields that are not saved ignore what the page has given.
  return !isBlank(scope.models[model]) && !isBlank(ownValue(given, model))
}

/**
 * The values that were copied from another record into a row. They are found by the row object, so a copy of this object
 * (`{ ...row }`) does not have them.
 */
const copiedValuesOf = new WeakMap<Row, Row>()

/** Call it before a row that was made from another record is added. All its copied values then count as given. */
export function markAsGiven(row: Row, copiedValues: Row): Row {
  copiedValuesOf.set(row, copiedValues)
  return row
}

/**
 * Returns the values that somebody has given to a new row (see `wasGiven`). Call it when the row is added. Later, the
 * row also contains values from responses.
 */
export function givenValuesOf(table: FormWidget, row: Row, origin: RowOrigin): Row {
  const copied = copiedValuesOf.get(row)
  if (copied) return copied
  if (origin !== 'new') return { ...row }
  // The row may contain default values, also if a script has added it. So a value that equals the default does not
  // count. The number 0 never counts, because scripts also write it into cells that the product will fill. Otherwise
  // the price would stay 0, although the product has a price.
  const defaults = newRow(table, undefined)
  return Object.fromEntries(
    Object.entries(row).filter(
      ([model, value]) => value !== 0 && !hasSameJson(value, ownValue(defaults, model)),
    ),
  )
}

/** Returns true if the field must have a value, but the user cannot enter one. */
const isRequiredAndLocked = (widget: FormWidget) =>
  isAlwaysLocked(widget) && !!widget.rules?.some(({ required }) => required)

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
