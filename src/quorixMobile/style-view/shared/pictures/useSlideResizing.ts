import type { SwipeInstance } from 'vant'
import { watch, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'

/**
 * Slides can have a wrong size, because they were rendered in an inactive tab, or because the phone was
 * turned. When such slides become visible, Vant measures them again. Slides with the right size are not
 * measured again. Otherwise, after a full round, the carousel would jump from the first slide back to the
 * last one.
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
