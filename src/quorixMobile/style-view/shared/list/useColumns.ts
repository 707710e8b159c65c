import { nextTick, shallowRef, watch } from 'vue'
import { useLatest } from '@/common/use/useLatest'

interface Cell<Row> {
  id: string
  row: Row
  /** The position of the row in the whole list. */
  index: number
}

/** Returns whether both rows show the same record. A record gets a new row when its values change. */
const isSameRecord = (one: { id?: unknown } | undefined, other: { id?: unknown }) =>
  one === other || (!!one?.id && one.id === other.id)

const cellOf = <Row>(row: Row, index: number): Cell<Row> => ({ id: String(index), row, index })

/**
 * Distributes rows to columns. Each row is added to the column that is shortest at this moment. If the list
 * has only become longer, or if only the values of records have changed, the earlier rows stay in their
 * columns. `holdHeight` keeps the height of the list while the rows are being placed.
 */
export function useColumns<Row extends object>(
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
    const keepsAll = placed.length > 0 && placed.every(({ row, index }) => isSameRecord(rows[index], row))
    const withNewRow = (cell: Cell<Row>) => {
      const row = rows[cell.index] as Row
      return row === cell.row ? cell : { ...cell, row }
    }
    holdHeight(true)
    columns.value = keepsAll
      ? columns.value.map((cells) => cells.map(withNewRow))
      : Array.from({ length: count }, () => [])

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
