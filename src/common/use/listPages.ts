import type { Page } from '../types/envelope'

/** The response with one page of a list. */
export type PageAnswer<Row> = Page<Row> | null | undefined

/**
 * Decides when a list has ended.
 * "total": when all rows have arrived. The response's `total` says how many there are. Without a `total`, the
 * list ends after the last page or after a page that is not full.
 * "emptyPage": after an empty page.
 * "firstPage": after the first page.
 */
export type ListEnd = 'total' | 'emptyPage' | 'firstPage'

export const rowsOf = <Row>(page: PageAnswer<Row>): Row[] => page?.list ?? []

/** Returns how many rows the server has sent in these pages. */
export const countRows = (pages: PageAnswer<unknown>[]): number =>
  pages.reduce((count, page) => count + rowsOf(page).length, 0)

/** Returns how many rows the whole list has, according to the newest of these pages. */
export const totalOf = (pages: PageAnswer<unknown>[]): number =>
  Number(pages[pages.length - 1]?.total ?? countRows(pages))

/** Returns whether the list has no more pages after these. An empty page is always the last one. */
export function hasEnded(pages: PageAnswer<unknown>[], endsAt: ListEnd, pageSize: number): boolean {
  const last = pages[pages.length - 1]
  if (!last?.list?.length) return true
  if (endsAt !== 'total') return endsAt === 'firstPage'
  if ((last.total ?? null) !== null) return countRows(pages) >= Number(last.total)
  return typeof last.pages === 'number' ? last.pages <= pages.length : last.list.length < pageSize
}
