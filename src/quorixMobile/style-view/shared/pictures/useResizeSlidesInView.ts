import type { SwipeInstance } from 'vant'
import { watch, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'

/**
 * Corrects the width of slides when they become visible. The width can be wrong, because the slides were
 * rendered in an inactive tab, or because the phone was turned.
 * Calls `resize` only if the width is wrong, because `resize` can make the carousel jump from the first slide
 * back to the last one.
 */
export function useResizeSlidesInView(
  swipe: Readonly<Ref<SwipeInstance | null>>,
  box: Readonly<Ref<Element | null>>,
): void {
  watch(useInView(box), (isInView) => {
    const slides = swipe.value
    if (isInView && slides && slides.state.width !== (slides.$el as HTMLElement).offsetWidth) slides.resize()
  })
}
