import { watch } from 'vue'
import { useMemoStore } from './store'

/**
 * Calls `close` when the no-network screen appears. Use it for a popover, which would otherwise be above that
 * screen and catch the tap on 刷新.
 */
export function onNoNetworkScreen(close: () => void): void {
  const store = useMemoStore()
  watch(
    () => store.networkStatus,
    (isUp) => isUp || close(),
  )
}
