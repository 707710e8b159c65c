import { isShownRow, type Row } from '@/quorixMobile/form-engine/core/rows'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
import type { SampleForm } from '../../data/menus/sampleForm'
import { newId } from '../../world/db'
import type { Db } from '../service'

/** The values as they are stored: deleted and untouched inner rows go, and each new one becomes a record. */
export function withStoredRows(db: Db, { list }: SampleForm, values: FieldValues): FieldValues {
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
