import { rowsFromRecords, type InnerBusinessRelation } from '../../core/assignRows'
import { calculateBlanks, calculateForNewRecord } from '../../core/expression'
import { isCalculation } from '../../core/pluginRequest'
import type { Row } from '../../core/rows'
import type { FormWidget } from '../../core/types'
import type { LiveField } from '../liveTypes'

/**
 * Calculates amounts in table rows, for example price × quantity. Usually, a calculation runs when the user changes one of
 * its values. The functions here are for rows in which the user may not enter anything.
 */
export function createRowAmounts(table: LiveField, fieldsMap: Record<string, FormWidget>) {
  const calculations = () => (table.form.data.config.pluginList ?? []).filter(isCalculation)

  /** Calculates the amounts that are still empty. */
  function calculateMissing(rows: Row[]) {
    for (const models of rows) calculateBlanks(calculations(), { fieldsMap, models })
  }

  return {
    calculateMissing,

    /** Calculates the amounts of a new row from its default values. */
    calculateNew: (models: Row) => calculateForNewRecord(calculations(), { fieldsMap, models }),

    /**
     * Converts other records to rows, and calculates the amounts that are missing in the records. Default values for these
     * amounts are filled in last. Otherwise a default value of 0 would look like an amount from the record, and the amount
     * would not be calculated.
     */
    rowsFromRecords(relation: InnerBusinessRelation | null | undefined, records: unknown, newRow: () => Row) {
      const defaults = newRow()
      const amounts = calculations().flatMap(({ key = '' }) => fieldsMap[key]?.model ?? [])
      const withoutAmounts = Object.fromEntries(amounts.map((model) => [model, undefined]))
      const rows = rowsFromRecords(relation, records, () => ({ ...newRow(), ...withoutAmounts }))
      calculateMissing(rows)
      for (const row of rows) for (const model of amounts) row[model] ??= defaults[model]
      return rows
    },
  }
}

export type RowAmounts = ReturnType<typeof createRowAmounts>
