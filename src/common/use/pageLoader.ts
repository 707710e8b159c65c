// Loads the pages of a list without missing a row. While the user reads the list, colleagues add and delete rows. All
// rows below them then move to a later or an earlier page, and are not on the page where the list expects them.
import { keepLoadContext } from '../http/backgroundReload'
import type { Paging } from '../types/envelope'
import { countRows, rowsOf, totalOf, type PageAnswer } from './listPages'

interface PageSource<Row> {
  /** Requests one page. `isNew` is true for the first page of a new list. */
  load: (paging: Paging, isNew: boolean) => Promise<PageAnswer<Row>>
  pageSize: number
  keyOf?: (row: Row) => unknown
}

export interface LoadedRows<Row> {
  /** The responses of the server. */
  pages: PageAnswer<Row>[]
  /** The rows of these pages without duplicates, and the rows that have moved to other pages. */
  rows: Row[]
}

const PAGES_AT_ONCE = 4

export function createPageLoader<Row>({ load, pageSize, keyOf }: PageSource<Row>) {
  function hasKey(row: Row) {
    const key = keyOf?.(row)
    return key !== undefined && key !== null && key !== ''
  }
  /** A row without a key always counts as a different row. */
  const idOf = (row: Row) => (hasKey(row) ? keyOf?.(row) : row)

  /** Returns the rows of all lists. A row that is already in an earlier list is left out. */
  const joinRows = (...lists: Row[][]): Row[] =>
    lists.reduce((joined, list) => {
      const known = new Set(joined.map(idOf))
      return [...joined, ...list.filter((row) => !known.has(idOf(row)))]
    }, [])

  /**
   * Sends a separate request for each page, because a service may reject or shorten a larger page.
   * Only a few are sent at once. Otherwise a background reload of a very long list would delay the page that the user opens
   * next, and on a bad network, it would send all requests in vain.
   */
  async function requestPages(first: number, count: number, isNew = false) {
    const inThisLoad = keepLoadContext()
    const pages: PageAnswer<Row>[] = []
    while (pages.length < count) {
      const start = first + pages.length
      const length = Math.min(PAGES_AT_ONCE, count - pages.length)
      const loadSome = () =>
        Promise.all(Array.from({ length }, (_, at) => load({ pageSize, pageNum: start + at }, isNew)))
      pages.push(...(await inThisLoad(loadSome)))
    }
    return pages
  }

  /** Loads the first `count` pages. */
  async function loadFirstPages(count: number, isNew: boolean): Promise<LoadedRows<Row>> {
    const pages = await requestPages(1, count, isNew)
    return { pages, rows: joinRows(...pages.map(rowsOf)) }
  }

  /**
   * Loads the page after the shown ones. If rows were deleted since the last request, the same number of later rows has
   * moved up to the shown pages. These rows are returned, too. (Without keys, they could not be told from shown rows.)
   */
  async function loadNextPage(shown: LoadedRows<Row>): Promise<LoadedRows<Row>> {
    const shownCount = shown.pages.length
    const next = await load({ pageSize, pageNum: shownCount + 1 }, false)
    const total = totalOf(shown.pages)
    const deleted = total - Number(next?.total ?? total)
    if (deleted <= 0 || !shown.rows.every(hasKey)) return { pages: [next], rows: rowsOf(next) }
    const count = Math.min(Math.ceil(deleted / pageSize), shownCount)
    const again = await requestPages(shownCount - count + 1, count)
    return { pages: [next], rows: joinRows(...again.map(rowsOf), rowsOf(next)) }
  }

  /**
   * Loads the shown pages again. If rows were added since the last request, some of the shown rows have moved down to
   * later pages. These rows are returned, too, because the user may have selected them. `pages` does not contain their
   * pages, so the list loads these pages as usual when the user scrolls down.
   */
  async function loadShownRows(shown: LoadedRows<Row>): Promise<LoadedRows<Row>> {
    const inThisLoad = keepLoadContext()
    // If the first request of the list has failed, there are no shown pages yet.
    const shownCount = Math.max(shown.pages.length, 1)
    const { pages, rows } = await loadFirstPages(shownCount, false)
    // If 3 rows were added above 10 shown ones, all 13 must be shown now. The first page only contains 10 of them.
    // `totalOf` returns how many rows the whole list had when the newest of these pages was loaded.
    const added = totalOf(pages) - totalOf(shown.pages)
    const missing = shown.rows.length + added - countRows(pages)
    if (missing <= 0 || !shown.rows.length || !shown.rows.every(hasKey)) return { pages, rows }
    // If even more rows have moved down, the others appear when the user scrolls to their pages.
    const count = Math.min(Math.ceil(missing / pageSize), PAGES_AT_ONCE)
    const later = await inThisLoad(() => requestPages(shownCount + 1, count))
    return { pages, rows: joinRows(rows, later.flatMap(rowsOf).slice(0, missing)) }
  }

  return { joinRows, loadFirstPages, loadNextPage, loadShownRows }
}

export type PageLoader<Row> = ReturnType<typeof createPageLoader<Row>>
