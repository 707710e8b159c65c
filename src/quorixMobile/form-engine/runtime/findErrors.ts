import type { FormError } from '../core/types'
import type { LiveField } from './liveTypes'
import type { Field } from './types'
import type { Validator } from './validator'

const outermost = (field: Field): Field => (field.scope.row ? outermost(field.scope.row.table) : field)

/**
 * Validates the given fields for a save. If omitted, validates all fields. If a table cell is invalid, the error contains
 * the label of the column, and the `model` of the table, so that the page can scroll to it.
 */
export async function findErrors(
  validator: Validator<LiveField>,
  chosen?: readonly LiveField[],
): Promise<FormError[]> {
  const isSave = true
  const paths = chosen?.map(({ path }) => path)
  const failures = await validator.validate(paths, isSave)
  return failures.map(({ field, message }) => ({
    field: field.widget.name ?? '',
    message,
    model: outermost(field).widget.model,
  }))
}
