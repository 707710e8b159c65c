import { watch } from 'vue'
import { useMemoStore } from './store'

/**
 * Calls `closePopover` when the no-network screen appears. Use it for a popover, which would otherwise be
 * above that screen and catch the tap on 刷新.
 */
export function closeOnNoNetworkScreen(closePopover: () => void): void {
  const store = useMemoStore()
  watch(
    () => store.networkStatus,
    (isUp) => {
      if (!isUp) closePopover()
    },
  )
}
