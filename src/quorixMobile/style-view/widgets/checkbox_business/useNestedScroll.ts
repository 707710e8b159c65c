import { onActivated, onMounted, ref, watch, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'
import { useTouchGestures } from '@/common/use/useTouchGestures'
import { useStyleHeights } from '../../shared/box/useStyleHeights'

/** The list takes over once the widget's top is this near to the status bar. */
const HAND_OVER_TOP = 110

type Box = Readonly<Ref<HTMLElement | null | undefined>>

/**
 * The page scrolls first, then the list. The browser gives a whole movement to the box in which it began to
 * scroll, so it is enough to keep the list from scrolling until its turn has come.
 */
export function useNestedScroll(widget: Box, list: Box) {
  const { headHeight } = useStyleHeights()
  const mayScroll = ref(true)

  function onScroll() {
    if (!widget.value?.offsetParent || !list.value) return
    const page = scrollAreaAround(widget.value)
    // A short page may never bring the widget up that far.
    const isPageAtEnd = !page || page.scrollTop + page.clientHeight >= page.scrollHeight - 1
    const hasArrived = widget.value.getBoundingClientRect().top <= HAND_OVER_TOP + headHeight.value
    mayScroll.value = hasArrived || isPageAtEnd || list.value.scrollTop > 0
  }

  // Scroll events do not bubble. Caught on their way down, those of the page and of the list both arrive here.
  watch(
    list,
    (element, _, onCleanup) => {
      if (!element) return
      onScroll()
      document.addEventListener('scroll', onScroll, { capture: true, passive: true })
      onCleanup(() => document.removeEventListener('scroll', onScroll, true))
    },
    { flush: 'post' },
  )
  onMounted(onScroll)
  onActivated(onScroll)

  // What stands above the widget may have shrunk without any scrolling, and this swipe has moved nothing.
  useTouchGestures(widget, { swipeup: onScroll, swipedown: onScroll })

  return mayScroll
}
