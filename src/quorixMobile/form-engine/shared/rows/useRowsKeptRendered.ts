import { nextTick, shallowReactive, watch } from 'vue'
import type { LiveRow } from '../../runtime/rows/liveRow'
import type { LiveTable } from '../../runtime/rows/liveTable'

/**
 * The number of recently used rows that stay rendered. The last used row must stay rendered, so that it keeps
 * the focus or its open picker. The other rows stay rendered so that they look unchanged when the user goes
 * back to them.
 */
const HELD_ROWS = 5

const isUploading = ({ cells }: LiveRow): boolean =>
  cells.some((cell) => cell.isUploading || cell.table?.rows.some(isUploading))

/**
 * In a long table, rows far from the screen are normally not rendered. This function decides which of them
 * stay rendered: rows that the user has used recently, and rows with a running upload. If the form has to
 * show a row, for example a new or an invalid row, this function also renders it and scrolls to it.
 * `rowsParent` returns the parent element of the rows.
 */
export function useRowsKeptRendered(table: LiveTable, rowsParent: () => Element | null) {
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
    rowsParent()?.children[table.rows.indexOf(row)]?.scrollIntoView({ block: 'nearest' })
  }

  // The form may have opened this tab to show a certain row of the table. `revealed` was then set before the
  // table was rendered, so the `watch` below does not notice it.
  if (table.revealed) hold(table.revealed.row)
  watch(
    () => table.revealed,
    (revealed) => revealed && show(revealed),
  )

  return { hold, isHeld: (row: LiveRow) => held.has(row) }
}
