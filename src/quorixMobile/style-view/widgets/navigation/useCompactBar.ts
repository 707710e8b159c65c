import { onMounted, onUnmounted, ref, type Ref } from 'vue'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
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
   * The compact bar is at the top of the scroll area. If this area begins under the status bar, a padding
   * keeps the content of the bar below the status bar.
   */
  const place = ref({ top: '0px', paddingTop: '0px' })

  function follow(area: Element) {
    const wasCompact = isCompact.value
    isCompact.value = isCompactAt(offsetOf(bar.value), wasCompact, options.value)
    if (wasCompact || !isCompact.value) return
    const { top } = area.getBoundingClientRect()
    // Finds out where `top: 0` is for an element with `position: fixed`. Usually this is the top of the
    // screen. If the area or an element around it has a `transform`, it is the top of that element.
    const screenTop = transformedAround(area)?.getBoundingClientRect().top ?? 0
    place.value = { top: `${top - screenTop}px`, paddingTop: `${Math.max(0, store.headHeight - top)}px` }
  }

  function scrollLength({ target }: Event) {
    if (target instanceof Element && bar.value && target.contains(bar.value)) follow(target)
  }

  // A refresh creates the bar again. The page may already be scrolled down at this moment. So the position is
  // checked immediately, and not only after the next scroll event.
  onMounted(() => {
    const area = scrolledAround(bar.value)
    if (area) follow(area)
  })

  // Listens in the capture phase, because scroll events do not bubble to the document.
  onMounted(() => document.addEventListener('scroll', scrollLength, { capture: true, passive: true }))
  onUnmounted(() => document.removeEventListener('scroll', scrollLength, { capture: true }))

  return { isCompact, place }
}

function transformedAround(element: Element | null): Element | undefined {
  if (!element) return undefined
  const { transform } = getComputedStyle(element)
  return transform && transform !== 'none' ? element : transformedAround(element.parentElement)
}
