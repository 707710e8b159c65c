import { ref, watch } from 'vue'
import { isUntouchedNewRow, markChanged, type Row } from '../../core/rows'
import type { LiveField } from '../liveTypes'
import type { RowFactory } from './rowFactory'

/** Tells the table's field about changes inside rows, because the field only notices when its list of rows is replaced. */
export function createRowChanges(table: LiveField, rowFactory: RowFactory) {
  /** Counts the changes. All changes of one update are reported to the page together. */
  const changes = ref(0)
  watch(changes, () => table.noteInnerChange())

  return {
    /** Call it after a value of the row has changed. */
    noteChange(this: void, row: Row | undefined) {
      // Calculates the amounts of a new row when the user changes the row for the first time. Before that, the row is not
      // saved, so its amounts must not count in a total.
      if (row && isUntouchedNewRow(row)) rowFactory.calculateAmounts(row)
      markChanged(row)
      changes.value++
    },

    /**
     * Collapses or expands a row. Despite its name, `showtable` is true while the row is collapsed. It is stored in the
     * row, so the page and scripts are told about this change, too. But when the user closes the form, it does not count as
     * unsaved input.
     */
    toggleRow(this: void, row: Row) {
      row.showtable = !row.showtable
      changes.value++
    },
  }
}
