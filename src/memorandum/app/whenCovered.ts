import { watch } from 'vue'
import { useMemoStore } from './store'

/** Closes a popover when the no-network screen comes: it would lie above that screen and take the tap on "刷新". */
export function whenCovered(close: () => void): void {
  const store = useMemoStore()
  watch(
    () => store.networkStatus,
    (isUp) => isUp || close(),
  )
}
