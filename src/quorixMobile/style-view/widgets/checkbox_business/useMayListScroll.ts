import { onActivated, onMounted, ref, watch, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'
import { useTouchGestures } from '@/common/use/useTouchGestures'
import { useBarHeights } from '../../shared/box/useBarHeights'

/**
 * The list can scroll if the distance between the widget and the status bar is not larger than this, in px.
 * While the distance is larger, a swipe usually scrolls only the page.
 */
const HAND_OVER_TOP = 110

type Box = Readonly<Ref<HTMLElement | null | undefined>>

/**
 * Returns whether the list inside the page may scroll. At first, a swipe scrolls only the page. When the page
 * has scrolled far enough, the next swipe scrolls the list. (The browser scrolls only one element during each
 * swipe.)
 */
export function useMayListScroll(widget: Box, list: Box): Ref<boolean> {
  const { headHeight } = useBarHeights()
  const mayScroll = ref(true)

  function onScroll() {
    if (!widget.value?.offsetParent || !list.value) return
    const page = scrollAreaAround(widget.value)
    // On a short page, the widget may never get near the top. So the list may also scroll when the page is at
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
