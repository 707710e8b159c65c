import { usePagedList, type PagedList } from './usePagedList'

/** A list that comes in one answer, with the states of a paged one. */
export function useWholeList<Row>(
  request: () => Promise<{ data?: Row[] | null }>,
  onLoaded?: () => void,
): PagedList<Row> {
  async function load() {
    const list = (await request()).data ?? []
    return { list, total: list.length }
  }
  return usePagedList({ load, onFirstPage: onLoaded })
}
