import { usePagedList, type PagedList, type PagedListOptions } from './usePagedList'

/**
 * A list that is loaded with a single request, but has the states and functions of a paged list. So the same
 * components can show it.
 */
export function useWholeList<Row>(
  request: () => Promise<{ data?: Row[] | null }>,
  onLoaded?: PagedListOptions<Row>['onFirstPage'],
): PagedList<Row> {
  async function load() {
    const list = (await request()).data ?? []
    return { list, total: list.length }
  }
  return usePagedList({ load, onFirstPage: onLoaded })
}
