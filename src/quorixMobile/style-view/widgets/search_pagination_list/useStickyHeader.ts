import { computed, onMounted, watch, type CSSProperties, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'
import { asIs } from '../../shared/box/boxStyles'
import { useStickyBar } from '../../shared/box/useStickyBar'
import { useStyleHeights } from '../../shared/box/useStyleHeights'
import type { SearchListOptions } from './listOptions'

/** Keeps the header on the screen while `container`, the widget's box, scrolls past. */
export function useStickyHeader(
  container: Readonly<Ref<HTMLElement | null>>,
  options: () => SearchListOptions,
) {
  const { headHeight } = useStyleHeights()
  const offset = () =>
    (Number(options().stickyOffsetTop) || 0) + (options().tickyTopFill ? headHeight.value : 0)
  const bar = useStickyBar(container, offset)

  // In a tab that opens later there is nothing to measure at first.
  onMounted(bar.follow)
  watch(useInView(container), bar.follow)

  const style = computed<CSSProperties | undefined>(() =>
    options().filterSticky
      ? { top: `${bar.topInScrollArea.value}px`, backgroundColor: asIs(options().backgroundColor) }
      : undefined,
  )

  /** The answer to a new query is read from its first card. */
  function showListFromTop() {
    bar.follow()
    bar.showContentFromTop()
  }

  return { style, showListFromTop }
}
