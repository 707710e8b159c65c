import { isShownRow, type Row } from '@/quorixMobile/form-engine/core/rows'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { SampleForm } from '../../data/menus/sampleForm'
import { newId } from '../../world/db'
import type { Db } from '../service'

/**
 * Prepares the rows of inner tables (tables inside a form) for storage. Removes deleted rows, and rows in
 * which the user has entered nothing. Gives an id to each new row, because each row is stored as a record.
 */
export function prepareRowsForStorage(db: Db, { list }: SampleForm, values: FieldValues): FieldValues {
  const tables = list.filter(({ type, model }) => type === 'innerbusiness' && Array.isArray(values[model]))
  const store = (rows: Row[]) =>
    rows
      .filter((row) => isShownRow(row) && row.delFlag !== '-1')
      .map((row, index) => ({ ...row, index, businessId: row.businessId || newId(db, 'line') }))
  return {
    ...values,
    ...Object.fromEntries(tables.map(({ model }) => [model, store(values[model] as Row[])])),
  }
}
