import { nextTick, shallowRef, watch } from 'vue'
import { useLatest } from '@/common/use/useLatest'

interface Cell<Row> {
  id: string
  row: Row
  /** The position of the row in the whole list. */
  index: number
}

const cellOf = <Row>(row: Row, index: number): Cell<Row> => ({ id: String(index), row, index })

/**
 * Distributes rows to columns. Each row is added to the column that is shortest at this moment. If the list
 * has only become longer, the earlier rows stay in their columns. `holdHeight` keeps the height of the list
 * while the rows are being placed.
 */
export function useColumns<Row>(
  list: { rows: readonly Row[]; count: number },
  heightOf: (column: number) => number,
  holdHeight: (isHeld: boolean) => void,
) {
  const columns = shallowRef<Cell<Row>[][]>([])
  const latest = useLatest()

  /**
   * Returns the index of the shortest column. If several columns have the same height, returns the one with
   * the fewest cards. For example, all heights are 0 while the list is hidden.
   */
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
    holdHeight(true)
    if (!keepsAll) columns.value = Array.from({ length: count }, () => [])

    for (const cell of rows.map(cellOf).slice(keepsAll ? placed.length : 0)) {
      // The previous card must be rendered before the next one is placed, because the heights of the columns
      // are measured. The user still sees all cards appear at the same time.
      await nextTick()
      if (!isLatest()) return
      const shortest = shortestColumn()
      columns.value = columns.value.map((cells, column) => (column === shortest ? [...cells, cell] : cells))
    }
    await nextTick()
    if (isLatest()) holdHeight(false)
  }

  watch([() => list.rows, () => list.count], place, { immediate: true })
  return columns
}
