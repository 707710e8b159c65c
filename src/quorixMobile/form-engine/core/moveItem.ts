import { isShownRow, type Row } from './rows'

function move<Item>(list: Item[], from: number, to: number): Item[] {
  list.splice(to, 0, ...list.splice(from, 1))
  return list
}

/** Moves an item up by one position, in the same array. The first item moves to the end. */
export const moveItemUp = <Item>(list: Item[], index: number): Item[] =>
  move(list, index, index > 0 ? index - 1 : list.length - 1)

/** Moves an item down by one position, in the same array. The last item moves to the start. */
export const moveItemDown = <Item>(list: Item[], index: number): Item[] =>
  move(list, index, index < list.length - 1 ? index + 1 : 0)

/**
 * Moves a table row in the same way, but returns a new list. Deleted rows are invisible: they are skipped and keep their
 * positions.
 */
export function moveRow(rows: readonly Row[], row: Row, direction: 'moveUp' | 'moveDown'): Row[] {
  const shown = rows.filter(isShownRow)
  const moveItem = direction === 'moveUp' ? moveItemUp : moveItemDown
  if (shown.includes(row)) moveItem(shown, shown.indexOf(row))
  return rows.map((other) => (isShownRow(other) ? shown.shift()! : other))
}
