import { computed, ref, shallowRef } from 'vue'
import type { Page, Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'

interface Options<Row, Filter> {
  load: (paging: Paging, filter: Filter | undefined) => Promise<Page<Row> | null | undefined>
  /** Returns true if the filter can exclude rows. Returns false if the filter is empty. */
  narrows: (filter: Filter) => boolean
  keyOf: (row: Row) => unknown
  pageSize: number
}

/**
 * Loads a paged list with a filter. Also stores the filter that the user has applied, so that the filter
 * sheet can show it when it is opened again.
 */
export function useFilteredPages<Row, Filter>({ load, narrows, ...options }: Options<Row, Filter>) {
  const filter = shallowRef<Filter>()
  const isNarrowing = computed(() => filter.value !== undefined && narrows(filter.value))
  /**
   * True if the displayed rows were loaded with a filter. After the user clears the filter, the value stays
   * true until the new rows have loaded. Without this delay, a page that hides empty lists would hide this
   * list for a moment.
   */
  const hasFilteredRows = ref(false)

  const list = usePagedList<Row>({
    ...options,
    load: (paging) => load(paging, filter.value),
    onFirstPage: () => (hasFilteredRows.value = isNarrowing.value),
  })

  function applyFilter(chosen: Filter) {
    filter.value = chosen
    void list.reload()
  }

  return {
    ...list,
    filter: computed(() => filter.value),
    isFiltered: computed(() => isNarrowing.value || hasFilteredRows.value),
    applyFilter,
  }
}
