import { computed, ref, shallowRef } from 'vue'
import type { Page, Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'

interface Options<Row, Filter> {
  load: (paging: Paging, filter: Filter | undefined) => Promise<Page<Row> | null | undefined>
  /** False for a filter with nothing chosen. */
  narrows: (filter: Filter) => boolean
  keyOf: (row: Row) => unknown
  pageSize: number
}

/** A paged list that keeps the filter last confirmed: its sheet may be built anew and still shows what holds. */
export function useFilteredPages<Row, Filter>({ load, narrows, ...options }: Options<Row, Filter>) {
  const filter = shallowRef<Filter>()
  const isNarrowing = computed(() => filter.value !== undefined && narrows(filter.value))
  /** After clearing, the rows are the old filter's until the answer; were there none, the panel would blink away. */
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
