import { computed } from 'vue'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'

/** Returns the heights of the phone's bars: the status bar at the top, and the bar at the bottom. */
export function useBarHeights() {
  const store = useAppStore()
  return {
    headHeight: computed(() => Math.trunc(store.headHeight)),
    bottomHeight: computed(() => Math.trunc(store.bottomHeight)),
  }
}
