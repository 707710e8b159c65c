import { onActivated, onMounted, ref, watch, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'
import { useTouchGestures } from '@/common/use/useTouchGestures'
import { useStyleHeights } from '../../shared/box/useStyleHeights'

/**
 * A distance in px between the status bar and the top of the widget. While the distance is larger, only the
 * page scrolls. When the page has scrolled this far, the list can scroll.
 */
const HAND_OVER_TOP = 110

type Box = Readonly<Ref<HTMLElement | null | undefined>>

/**
 * A swipe first scrolls the page. When the page has scrolled far enough, the next swipe scrolls the list
 * inside the page. Returns whether the list may scroll now. It is enough to block the list until then,
 * because the browser scrolls only one element during each swipe.
 */
export function useNestedScroll(widget: Box, list: Box) {
  const { headHeight } = useStyleHeights()
  const mayScroll = ref(true)

  function onScroll() {
    if (!widget.value?.offsetParent || !list.value) return
    const page = scrollAreaAround(widget.value)
    // On a short page, the widget may never get near the top. Then the list may scroll when the page is at
    // its end.
    const isPageAtEnd = !page || page.scrollTop + page.clientHeight >= page.scrollHeight - 1
    const hasArrived = widget.value.getBoundingClientRect().top <= HAND_OVER_TOP + headHeight.value
    mayScroll.value = hasArrived || isPageAtEnd || list.value.scrollTop > 0
  }

  // Listens in the capture phase, because scroll events do not bubble. So the document receives the scroll
  // events of both the page and the list.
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

  // Content above the widget may have become smaller without a scroll event. So the position is also checked
  // after a swipe that has scrolled nothing.
  useTouchGestures(widget, { swipeup: onScroll, swipedown: onScroll })

  return mayScroll
}
