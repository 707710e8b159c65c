import { nextTick, shallowReactive, watch } from 'vue'
import type { LiveRow } from '../../runtime/rows/liveRow'
import type { LiveTable } from '../../runtime/rows/liveTable'

/** More than the one with the focus or the open picker, so that going back finds a row as it was left. */
const HELD_ROWS = 5

const isUploading = ({ cells }: LiveRow): boolean =>
  cells.some((cell) => cell.isUploading || cell.table?.rows.some(isUploading))

/**
 * The rows that stay drawn however far from the screen: those last worked in, and those with an upload. A row to which
 * the user is led is one of them, and is scrolled to inside `box`, which holds an element for each row.
 */
export function useHeldRows(table: LiveTable, box: () => Element | null) {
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

  // The table may be drawn only now, because its tab was opened for this very row.
  if (table.revealed) hold(table.revealed.row)
  watch(
    () => table.revealed,
    (revealed) => revealed && show(revealed),
  )

  return { hold, isHeld: (row: LiveRow) => held.has(row) }
}
