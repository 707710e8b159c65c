import { computed, ref, shallowRef } from 'vue'
import type { Page, Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'

interface Options<Row, Filter> {
  load: (paging: Paging, filter: Filter | undefined) => Promise<Page<Row> | null | undefined>
  /** Returns false if nothing is selected in the filter. */
  narrows: (filter: Filter) => boolean
  keyOf: (row: Row) => unknown
  pageSize: number
}

/**
 * Loads a paged list with a filter. The filter that the user confirmed last is kept here, so that the filter
 * sheet can show it again after it was closed and removed.
 */
export function useFilteredPages<Row, Filter>({ load, narrows, ...options }: Options<Row, Filter>) {
  const filter = shallowRef<Filter>()
  const isNarrowing = computed(() => filter.value !== undefined && narrows(filter.value))
  /**
   * True if the displayed rows were loaded with a filter. After the user has cleared the filter, this stays
   * true until the new rows have loaded. Otherwise a panel without matching rows would disappear for a
   * moment.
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
