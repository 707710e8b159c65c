// Helpers for lists that are reloaded while they are displayed.
import { ref } from 'vue'
import { hasSameJson } from '@/common/clone'
import { isRecord } from '@/common/json'

/**
 * Increases when a button's action has changed a displayed record. If this number changes while a request is
 * pending, the response may be outdated, and the data must be requested again.
 */
export const recordChangeCount = ref(0)

export const pageNumbersBetween = (first: number, last: number): number[] =>
  Array.from({ length: Math.max(last - first + 1, 1) }, (_, index) => first + index)

/**
 * Appends the rows of the next page, but leaves out duplicates. `addedCount` is the number of rows that were
 * added on the server since the previous page was loaded. New rows push old rows to the next page, so these
 * old rows would appear twice. If `addedCount` is omitted, the next page is compared with all rows.
 */
export function withNextRows<Row>(rows: Row[], next: Row[], addedCount = rows.length): Row[] {
  const keyOf = (row: Row) => (isRecord(row) && row.id) || JSON.stringify(row)
  const last = addedCount > 0 ? rows.slice(-addedCount).map(keyOf) : []
  return [...rows, ...next.filter((row) => !last.includes(keyOf(row)))]
}

/**
 * Returns true if rows are missing after the next page was appended. The whole list must then be reloaded.
 * `totalChange` is the number of rows that were added on the server since the previous page was loaded. A
 * negative number means that rows were deleted. The remaining rows have then moved up, and the next page has
 * skipped some of them.
 * If a whole page or more was added, the next page contained only rows that were already in the list.
 */
export const mustReloadAfterNextPage = (totalChange: number, pageSize: unknown) =>
  totalChange < 0 || totalChange >= Number(pageSize)

/**
 * Returns the fresh data, but reuses the old objects for everything that has not changed. So unchanged rows
 * are not rendered again. Rows are compared by their content.
 */
export function reuseUnchangedRows<Data>(fresh: Data, before: unknown): Data {
  if (hasSameJson(fresh, before)) return before as Data
  if (!isRecord(fresh) || !isRecord(before)) return fresh
  const { list } = fresh
  if (!Array.isArray(list) || !Array.isArray(before.list)) return fresh
  const known = new Map(before.list.map((row: unknown) => [JSON.stringify(row), row]))
  return { ...fresh, list: list.map((row: unknown) => known.get(JSON.stringify(row)) ?? row) }
}
