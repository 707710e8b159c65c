import { ref, shallowRef, type Ref } from 'vue'
import type { Row } from '../../core/rows'
import type { LiveField } from '../liveTypes'
import type { LiveRow } from './liveRow'

/**
 * Creates the functions that scroll to a row of a table, for example to a new one, or to one with an error. If the table or the
 * row is collapsed, it is expanded. `toggleRow` collapses or expands a row.
 */
export function createRowReveal(rows: Readonly<Ref<readonly LiveRow[]>>, toggleRow: (row: Row) => void) {
  /** True while the whole table is collapsed. */
  const isFolded = ref(false)
  /**
   * The row that must be scrolled into view. The row is wrapped in a new object each time. Otherwise Vue
   * would not notice a change if the same row must be shown again.
   */
  const revealed = shallowRef<{ row: LiveRow }>()

  function reveal(row: LiveRow | undefined) {
    if (!row) return
    isFolded.value = false
    const isCollapsed = row.data.showtable
    if (isCollapsed) toggleRow(row.data)
    revealed.value = { row }
  }

  /**
   * Scrolls to the first row with an invalid cell. Also finds such a cell in a table inside a cell. Returns
   * false if all cells are valid.
   */
  function revealFailure(): boolean {
    const fails = (cell: LiveField) => cell.check.verdict.value.message || cell.table?.revealFailure()
    const failing = rows.value.find(({ cells }) => cells.some(fails))
    reveal(failing)
    return !!failing
  }

  return { isFolded, revealed, reveal, revealFailure }
}
