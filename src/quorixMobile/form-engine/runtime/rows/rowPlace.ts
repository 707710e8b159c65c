import { randomKey } from '../../core/definition'
import type { Row } from '../../core/rows'
import { columnsByKey } from '../../core/tables'
import type { FormMode } from '../../core/types'
import type { CreateField, FieldPlace, LiveField } from '../liveTypes'

/** Returns what all rows of a table share. */
export function createTablePlace(
  table: LiveField,
  { form, scope, pagePosition, mustBeValidated }: FieldPlace,
  createCell: CreateField,
) {
  const { widget } = table
  return {
    form,
    pagePosition,
    mustBeValidated,
    table,
    createCell,
    fieldsMap: columnsByKey(widget),
    // Each table needs its own event bus channel. A table inside another table exists several times, once in
    // each row of the outer table. So each of these tables gets a random key.
    containerKey: widget.key + (scope.row ? randomKey() : form.containerKey),
    validator: scope.validator,
    mode: (): FormMode => (widget.options.disabled ? 'query' : table.addorquery),
  }
}

export type TablePlace = ReturnType<typeof createTablePlace>

export interface RowPlace extends TablePlace {
  /** Writes a value into a row. */
  write: (row: Row, model: string, value: unknown) => void
  /** Called after a value of the row has changed. */
  noteChange: (row: Row) => void
}
