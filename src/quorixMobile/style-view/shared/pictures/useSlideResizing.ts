import type { SwipeInstance } from 'vant'
import { watch, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'

/**
 * Lets Vant measure slides again when they become visible with a wrong size. This happens if they were
 * rendered in an inactive tab, or if the phone was turned. In all other cases, Vant must not measure them.
 * Otherwise, after a full round, the carousel would jump from the first slide back to the last.
 */
export function useSlideResizing(
  swipe: Readonly<Ref<SwipeInstance | null>>,
  box: Readonly<Ref<Element | null>>,
) {
  watch(useInView(box), (isInView) => {
    const slides = swipe.value
    if (isInView && slides && slides.state.width !== (slides.$el as HTMLElement).offsetWidth) slides.resize()
  })
}
