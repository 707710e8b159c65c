import { nextTick, shallowReactive, watch } from 'vue'
import type { LiveRow } from '../../runtime/rows/liveRow'
import type { LiveTable } from '../../runtime/rows/liveTable'

/**
 * The number of recently used rows that stay rendered. The row with the focus or an open picker would be
 * enough, but the user may go back to an earlier row and should find it unchanged.
 */
const HELD_ROWS = 5

const isUploading = ({ cells }: LiveRow): boolean =>
  cells.some((cell) => cell.isUploading || cell.table?.rows.some(isUploading))

/**
 * Decides which rows of a long table stay rendered, however far they are from the screen: the rows that the
 * user has used last, and rows with a pending upload. A row that must be shown to the user, such as a new or
 * an invalid one, is also rendered, and scrolled into view. `box` returns the element that has one child for
 * each row.
 */
export function useRowsKeptRendered(table: LiveTable, box: () => Element | null) {
  const held = shallowReactive(new Set<LiveRow>())
  let byLastUse: LiveRow[] = []

  function hold(row: LiveRow) {
    byLastUse = [row, ...byLastUse.filter((other) => other !== row)].slice(0, HELD_ROWS)
    held.add(row)
    for (const other of held) if (!byLastUse.includes(other) && !isUploading(other)) held.delete(other)
  }

  async function show({ row }: { row: LiveRow }) {
    hold(row)
    await nextTick()
    box()?.children[table.rows.indexOf(row)]?.scrollIntoView({ block: 'nearest' })
  }

  // The table may only be rendered now, because the form has opened its tab to show this row.
  if (table.revealed) hold(table.revealed.row)
  watch(
    () => table.revealed,
    (revealed) => revealed && show(revealed),
  )

  return { hold, isHeld: (row: LiveRow) => held.has(row) }
}
