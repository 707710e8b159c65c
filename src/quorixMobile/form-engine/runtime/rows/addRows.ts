import type { Row } from '../../core/rows'
import type { FormWidget } from '../../core/types'
import { markAsAddedByUser } from './addedByUser'
import type { RowFactory } from './rowFactory'
import type { RowList } from './rowList'
import type { RowOrigin } from './rowSource'

/** Creates the functions with which the user adds rows at the end of a table. */
export function createRowAdder(list: RowList, rowFactory: RowFactory) {
  /** Creates a new row, but does not add it to the table. */
  function getDefData() {
    const row = rowFactory.create()
    markAsAddedByUser(row)
    return row
  }

  function appendRows(rows: Row[], origin: RowOrigin = 'new') {
    if (origin === 'spreadsheet') rowFactory.calculateMissingAmounts(rows)
    rows.forEach(markAsAddedByUser)
    list.set([...list.copy(), ...rows], { origin })
  }

  /**
   * Adds a row for each value that the user has selected for one column. Each value is written as if the user
   * had entered it in the new row. So a linked record also fills the rest of its row.
   */
  function appendPicked(column: FormWidget, values: readonly unknown[]) {
    if (!values.length) return []
    appendRows(values.map(getDefData))
    const added = list.liveRows.value.slice(-values.length)
    for (const [at, { cells }] of added.entries())
      cells.find((cell) => cell.widget.model === column.model)?.set(values[at])
    return added
  }

  return { getDefData, appendRows, appendPicked, handleAddRow: () => appendRows([getDefData()]) }
}
