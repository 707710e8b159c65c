import { onMounted, onUnmounted, ref, type Ref } from 'vue'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { screenAround, topOf } from '../../shared/box/useStickyBarPosition'
import { isCompactAt, type NavigationOptions } from './navigationOptions'

/**
 * Returns how far an element has been scrolled. If several elements around it scroll, their scroll positions
 * are added.
 */
const offsetOf = (element: Element | null | undefined): number =>
  element ? element.scrollTop + offsetOf(element.parentElement) : 0

const scrolledAround = (element: Element | null | undefined): Element | null | undefined =>
  !element || element.scrollTop > 0 ? element : scrolledAround(element.parentElement)

/**
 * Decides when the compact bar is shown, and where. The document itself never scrolls. So this function
 * listens to all scrolling elements around the bar.
 */
export function useCompactBar(bar: Readonly<Ref<HTMLElement | undefined>>, options: Ref<NavigationOptions>) {
  const store = useAppStore()
  const isCompact = ref(false)
  /**
   * The position of the compact bar: at the top of the scroll area. If this area begins behind the phone's
   * status bar, the padding moves the content of the compact bar below the status bar.
   */
  const place = ref({ top: '0px', paddingTop: '0px' })

  function follow(area: Element) {
    const wasCompact = isCompact.value
    isCompact.value = isCompactAt(offsetOf(bar.value), wasCompact, options.value)
    if (wasCompact || !isCompact.value) return
    const top = topOf(area)
    // The compact bar has `position: fixed`, so its `top` is usually measured from the top of the screen. But
    // if the scroll area or an element around it has a `transform`, `top` is measured from that element.
    const screenTop = topOf(screenAround(area))
    place.value = { top: `${top - screenTop}px`, paddingTop: `${Math.max(0, store.headHeight - top)}px` }
  }

  function scrollLength({ target }: Event) {
    if (target instanceof Element && bar.value && target.contains(bar.value)) follow(target)
  }

  // Also checks the position immediately, and not only after the next scroll event. A refresh creates the bar
  // again, and the page may already be scrolled down.
  onMounted(() => {
    const area = scrolledAround(bar.value)
    if (area) follow(area)
  })

  // Listens in the capture phase, because scroll events do not bubble to the document.
  onMounted(() => document.addEventListener('scroll', scrollLength, { capture: true, passive: true }))
  onUnmounted(() => document.removeEventListener('scroll', scrollLength, { capture: true }))

  return { isCompact, place }
}
