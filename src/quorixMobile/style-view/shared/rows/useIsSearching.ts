import { ref, watch } from 'vue'
import { LoadStatus } from '@/quorixMobile/designers-code/dataSource'
import type { StyleWidgetProps } from '../../widgets/styleWidgetProps'

/**
 * Returns a ref. Set it to true when the user starts a search, and hide the old rows while it is true. On a slow network, they
 * would look like the result of the search. It becomes false when new rows have loaded, so it stays true after a failure.
 */
export function useIsSearching(owner: Pick<StyleWidgetProps, 'data'>) {
  const isSearching = ref(false)
  watch(
    () => owner.data?.loadStatus,
    (status) => {
      if (status === LoadStatus.loaded) isSearching.value = false
    },
  )
  return isSearching
}
