import type { Page } from '../types/envelope'

/**
 * Decides when a list has ended.
 * "total": when all rows have arrived. The response's `total` says how many there are. Without a `total`, the
 * list ends after the last page or after a page that is not full.
 * "emptyPage": after an empty page.
 * "firstPage": after the first page.
 */
export type ListEnd = 'total' | 'emptyPage' | 'firstPage'

/** What has been loaded so far, including the newest page. */
interface Loaded {
  pageCount: number
  pageSize: number
  rowCount: number
}

/** Returns whether the list has ended with `page`, its newest page. An empty page is always the last one. */
export function hasEnded(
  page: Page<unknown> | null | undefined,
  endsAt: ListEnd,
  { pageCount, pageSize, rowCount }: Loaded,
): boolean {
  if (!page?.list?.length) return true
  if (endsAt !== 'total') return endsAt === 'firstPage'
  if ((page.total ?? null) !== null) return rowCount >= Number(page.total)
  return typeof page.pages === 'number' ? page.pages <= pageCount : page.list.length < pageSize
}
