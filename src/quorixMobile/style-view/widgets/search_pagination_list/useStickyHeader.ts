import { computed, onMounted, watch, type CSSProperties, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'
import { textIfSet } from '../../shared/box/boxStyles'
import { useBarHeights } from '../../shared/box/useBarHeights'
import { useStickyBarPosition } from '../../shared/box/useStickyBarPosition'
import type { SearchListOptions } from './listOptions'

/**
 * Keeps the header of a list on the screen while the user scrolls through the list. `container` is the box of
 * the widget.
 */
export function useStickyHeader(
  container: Readonly<Ref<HTMLElement | null>>,
  options: () => SearchListOptions,
) {
  const { headHeight } = useBarHeights()
  const offset = () =>
    (Number(options().stickyOffsetTop) || 0) + (options().tickyTopFill ? headHeight.value : 0)
  const bar = useStickyBarPosition(container, offset)

  // Measures the header again when the list becomes visible. While the list is in a hidden tab, nothing can
  // be measured.
  onMounted(bar.follow)
  watch(useInView(container), bar.follow)

  const style = computed<CSSProperties | undefined>(() =>
    options().filterSticky
      ? { top: `${bar.topInScrollArea.value}px`, backgroundColor: textIfSet(options().backgroundColor) }
      : undefined,
  )

  /** Scrolls to the first card after a new query, so that users read the results from the start. */
  function showListFromTop() {
    bar.follow()
    bar.showContentFromTop()
  }

  return { style, showListFromTop }
}
