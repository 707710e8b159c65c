import type { SwipeInstance } from 'vant'
import { watch, type Ref } from 'vue'
import { useInView } from '@/common/use/useInView'

/**
 * Slides that were drawn in a closed tab have no size, and after a turn of the phone a wrong one, until the kit measures
 * again. All others it must not measure: it would go back from the first slide after a full round to the last.
 */
export function useSlideSize(swipe: Readonly<Ref<SwipeInstance | null>>, box: Readonly<Ref<Element | null>>) {
  watch(useInView(box), (isInView) => {
    const slides = swipe.value
    if (isInView && slides && slides.state.width !== (slides.$el as HTMLElement).offsetWidth) slides.resize()
  })
}
