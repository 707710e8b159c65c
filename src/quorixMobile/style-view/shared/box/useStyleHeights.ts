import { computed, ref, type Ref } from 'vue'
import { useLayoutHeights } from '@/quorixMobile/foundation/layout/useLayoutHeights'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

const USUAL_STATUS_BAR = 20
const USUAL_SEARCH_BAR = 58

/** The heights of a widget that fills the screen: clear of the phone's bars, and of its own `searchBar`. */
export function useStyleHeights(searchBar?: Readonly<Ref<HTMLElement | null | undefined>>) {
  const store = useAppStore()
  const layout = useLayoutHeights()
  const searchContainer = ref('0px')

  return {
    headHeight: computed(() => Math.trunc(store.headHeight)),
    bottomHeight: computed(() => Math.trunc(store.bottomHeight)),
    filerStyle: computed(() => `${store.headHeight || USUAL_STATUS_BAR}px`),
    /** What is left below a navigation bar. */
    container: computed(() => layout.value.container.height),
    navHeaderBackground: '#ffffff',
    /** What is left below the search bar, once `initContainer` has measured it. */
    searchContainer,
    initContainer() {
      searchContainer.value = `calc(100% - ${searchBar?.value?.offsetHeight || USUAL_SEARCH_BAR}px)`
    },
  }
}
