import { computed, ref, type Ref } from 'vue'
import { useLayoutStyles } from '@/quorixMobile/foundation/layout/useLayoutStyles'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

const USUAL_STATUS_BAR = 20
const USUAL_SEARCH_BAR = 58

/**
 * Returns the heights for a widget that fills the screen. The bars of the phone and the widget's own
 * `searchBar` are subtracted.
 */
export function useBarHeights(searchBar?: Readonly<Ref<HTMLElement | null | undefined>>) {
  const store = useAppStore()
  const layout = useLayoutStyles()
  const searchContainer = ref('0px')

  return {
    headHeight: computed(() => Math.trunc(store.headHeight)),
    bottomHeight: computed(() => Math.trunc(store.bottomHeight)),
    filerStyle: computed(() => `${store.headHeight || USUAL_STATUS_BAR}px`),
    /** The height that is left below a navigation bar. */
    container: computed(() => layout.value.container.height),
    navHeaderBackground: '#ffffff',
    /**
     * The height that is left below the search bar. It is only correct after `initContainer` has measured the
     * bar.
     */
    searchContainer,
    initContainer() {
      searchContainer.value = `calc(100% - ${searchBar?.value?.offsetHeight || USUAL_SEARCH_BAR}px)`
    },
  }
}
