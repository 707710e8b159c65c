import { shallowReactive } from 'vue'
import type { LiveRow } from '../../runtime/rows/liveRow'

/** More than the one with the focus or the open picker, so that going back finds a row as it was left. */
const HELD_ROWS = 5

const isUploading = ({ cells }: LiveRow): boolean =>
  cells.some((cell) => cell.isUploading || cell.table?.rows.some(isUploading))

/** The rows that stay drawn however far from the screen: those last worked in, and those with an upload. */
export function useHeldRows() {
  const held = shallowReactive(new Set<LiveRow>())
  let byLastUse: LiveRow[] = []

  function hold(row: LiveRow) {
    byLastUse = [row, ...byLastUse.filter((other) => other !== row)].slice(0, HELD_ROWS)
    held.add(row)
    for (const other of held) if (!byLastUse.includes(other) && !isUploading(other)) held.delete(other)
  }

  return { hold, isHeld: (row: LiveRow) => held.has(row) }
}
