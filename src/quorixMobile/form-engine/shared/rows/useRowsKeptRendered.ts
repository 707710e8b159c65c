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
 * Decides which rows of a long table stay rendered although they are far from the screen: rows that the user
 * has used recently, and rows with a running upload.
 * If the form must show a certain row, for example a new or an invalid row, this function renders the row and
 * scrolls to it. `rowsParent` returns the parent element of the rows.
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

  // `table.revealed` contains the row that the form must show. It may already be set before the table is
  // rendered, for example if the form has opened this tab to show the row. The `watch` below does not notice
  // that.
  if (table.revealed) hold(table.revealed.row)
  watch(
    () => table.revealed,
    (revealed) => revealed && show(revealed),
  )

  return { hold, isHeld: (row: LiveRow) => held.has(row) }
}
