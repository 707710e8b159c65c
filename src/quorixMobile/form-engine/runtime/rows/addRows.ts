import type { OptionalRelation } from '../../core/assignRows'
import { willBeSaved, type Row } from '../../core/rows'
import type { FormWidget } from '../../core/types'
import type { RowFactory } from './rowFactory'
import type { RowList } from './rowList'
import { isAddedByUser, markAsAddedByUser, type RowOrigin } from './rowSource'

/** Creates the functions with which the user or a linked record adds rows to a table. */
export function createRowAdder(list: RowList, rowFactory: RowFactory) {
  /** Creates a new row, but does not add it to the table. */
  function getDefData() {
    const row = rowFactory.create()
    markAsAddedByUser(row)
    return row
  }

  /** Adds rows that already contain values, for example from a spreadsheet. */
  function appendRows(rows: Row[], origin: RowOrigin = 'new') {
    if (origin === 'spreadsheet') rowFactory.calculateMissingAmounts(rows)
    rows.forEach(markAsAddedByUser)
    list.set([...list.copy(), ...rows], { origin })
  }

  return {
    getDefData,
    appendRows,
    handleAddRow: () => appendRows([getDefData()]),

    /**
     * Adds a row for each value that the user has selected for one column. Each value is written as if the user
     * had entered it in the new row. So a linked record also fills the rest of its row.
     */
    appendPicked(this: void, column: FormWidget, values: readonly unknown[]) {
      if (!values.length) return []
      appendRows(values.map(getDefData))
      const added = list.liveRows.value.slice(-values.length)
      for (const [at, { cells }] of added.entries())
        cells.find((cell) => cell.widget.model === column.model)?.set(values[at])
      return added
    },

    /**
     * Returns the rows that the user has added and filled in since the form was opened. They stay when a linked record fills
     * the table. If `includesEmpty` is set, also returns added rows that are still empty.
     */
    addedRows: (includesEmpty = false) =>
      list.copy().filter((row) => isAddedByUser(row) && (includesEmpty || willBeSaved(row))),

    /**
     * Replaces all rows by rows that are made from other records, followed by the rows in `kept`. Example: a receipt gets the
     * lines of its order. The old rows are removed from the list, but not marked as deleted. Otherwise a save would delete
     * their records, and these may also be used elsewhere. Rows that the user has deleted stay marked.
     */
    assignData(this: void, relation: OptionalRelation, records: unknown, kept: Row[] = []) {
      const rows = [...rowFactory.createFromRecords(relation, records), ...kept]
      const before = list.copy()
      const ids = rows.map(({ businessId }) => businessId)
      const deleted = before.filter(({ delFlag, businessId }) => delFlag === '1' && !ids.includes(businessId))
      if (before.length || rows.length) list.fill([...rows, ...deleted])
    },
  }
}

export type RowAdder = ReturnType<typeof createRowAdder>
