import { nextTick, shallowRef, watch } from 'vue'
import { useLatest } from '@/common/use/useLatest'

interface Cell<Row> {
  id: string
  row: Row
  /** In the whole list. */
  index: number
}

const cellOf = <Row>(row: Row, index: number): Cell<Row> => ({ id: String(index), row, index })

/**
 * Deals rows out to columns: a new one joins the shortest, and one that has its place keeps it. `hold` keeps the list's
 * height while all are dealt anew.
 */
export function useColumns<Row>(
  list: { rows: readonly Row[]; count: number },
  heightOf: (column: number) => number,
  hold: (isHeld: boolean) => void,
) {
  const columns = shallowRef<Cell<Row>[][]>([])
  const latest = useLatest()

  /** Of equally high ones, as all are while the list is hidden, the one with the fewest cards. */
  function shortestColumn() {
    const sizes = columns.value.map(({ length }, column) => ({ column, length, height: heightOf(column) }))
    return sizes.sort((a, b) => a.height - b.height || a.length - b.length || a.column - b.column)[0]?.column
  }

  async function place() {
    const isLatest = latest.start()
    const { rows, count } = list
    if (count === 1) return void (columns.value = [rows.map(cellOf)])

    const placed = columns.value.length === count ? columns.value.flat() : []
    const keepsAll = placed.length > 0 && placed.every(({ row, index }) => rows[index] === row)
    hold(true)
    if (!keepsAll) columns.value = Array.from({ length: count }, () => [])

    for (const cell of rows.map(cellOf).slice(keepsAll ? placed.length : 0)) {
      // The card before is drawn and can be measured; the screen shows them all in one frame.
      await nextTick()
      if (!isLatest()) return
      const shortest = shortestColumn()
      columns.value = columns.value.map((cells, column) => (column === shortest ? [...cells, cell] : cells))
    }
    await nextTick()
    if (isLatest()) hold(false)
  }

  watch([() => list.rows, () => list.count], place, { immediate: true })
  return columns
}
