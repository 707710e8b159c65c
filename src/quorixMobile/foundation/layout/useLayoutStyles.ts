import { computed } from 'vue'
import { useAppStore } from '../store/appStore'

function layoutHeights(head: number, bottom: number) {
  const less = (pixels: number) => ({ height: `calc(100% - ${pixels}px)` })
  const insets = head + bottom
  return {
    filerStyle: { width: '100%', height: `${head}px` },
    bottomFilerStyle: { width: '100%', height: '0px' },
    approvalTop: { height: `${head}px` },
    container: less(46 + insets),
    container1: less(insets),
    containerNoNav: less(insets),
    containerSubmit: less(92 + insets),
    approvalContainer: less(140 + insets),
    approvalContent: less(91 + insets),
    approvalSearchContent: less(109 + insets),
    compatible: { top: `${head + 46}px`, ...less(head + 46) },
    filterTop: { top: `${head + 81}px` },
    policyContent: less(head + 102),
  }
}

/**
 * Returns CSS heights and positions that leave space for the phone's status bar and navigation bar. Use
 * `PageFrame` instead if you can: it leaves this space automatically.
 */
export function useLayoutStyles() {
  const store = useAppStore()
  return computed(() => layoutHeights(Math.trunc(store.headHeight), Math.trunc(store.bottomHeight)))
}
