import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { rowsFromRecords, type OptionalRelation } from '../../core/assignRows'
import { calculateBlanks, calculateForNewRecord } from '../../core/calculateBlanks'
import { newRow } from '../../core/newRow'
import { isCalculation } from '../../core/pluginRequest'
import type { Row } from '../../core/rows'
import { columnsByKey, isRecordTable } from '../../core/tables'
import type { LiveField } from '../liveTypes'
import { markAsGiven } from '../wasGiven'

/**
 * Creates new rows for a table, and calculates their amounts, for example price × quantity. Usually, a calculation runs when
 * the user changes one of its values. The functions here are for rows in which the user may not enter anything.
 */
export function createRowFactory(table: LiveField) {
  const fieldsMap = columnsByKey(table.widget)
  const calculations = () => (table.form.data.config.pluginList ?? []).filter(isCalculation)
  const defaultRow = () => newRow(table.widget, useAppStore().userInfo?.userName)

  /** Calculates the amounts of a new row from its default values. */
  const calculateAmounts = (models: Row) => calculateForNewRecord(calculations(), { fieldsMap, models })

  /** Calculates the amounts that are still empty. */
  function calculateMissingAmounts(rows: Row[]) {
    for (const models of rows) calculateBlanks(calculations(), { fieldsMap, models })
  }

  return {
    calculateAmounts,
    calculateMissingAmounts,

    /**
     * Creates a row with its default values. Also calculates its amounts, unless each row is a separate record. Such a row
     * is not saved until the user changes it, so its amounts must not count in a total before that.
     */
    create() {
      const row = defaultRow()
      if (!isRecordTable(table.widget)) calculateAmounts(row)
      return row
    },

    /**
     * Converts other records to rows, and calculates the amounts that are missing in the records. Default values for these
     * amounts are filled in last. Otherwise a default value of 0 would look like an amount from the record, and the amount
     * would not be calculated.
     */
    createFromRecords(relation: OptionalRelation, records: unknown) {
      const defaults = defaultRow()
      const amounts = calculations().flatMap(({ key = '' }) => fieldsMap[key]?.model ?? [])
      const withoutAmounts = Object.fromEntries(amounts.map((model) => [model, undefined]))
      const rows = rowsFromRecords(relation, records, () => ({ ...defaultRow(), ...withoutAmounts })).map(
        ({ row, copiedValues }) => markAsGiven(row, copiedValues),
      )
      calculateMissingAmounts(rows)
      for (const row of rows) for (const model of amounts) row[model] ??= defaults[model]
      return rows
    },
  }
}

export type RowFactory = ReturnType<typeof createRowFactory>
