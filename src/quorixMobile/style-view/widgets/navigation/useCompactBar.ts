import { onMounted, onUnmounted, ref, type Ref } from 'vue'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { isCompactAt, type NavigationOptions } from './navigationOptions'

/** An element between two scrolling ones has moved by both. */
const offsetOf = (element: Element | null | undefined): number =>
  element ? element.scrollTop + offsetOf(element.parentElement) : 0

const scrolledAround = (element: Element | null | undefined): Element | null | undefined =>
  !element || element.scrollTop > 0 ? element : scrolledAround(element.parentElement)

/** Follows whatever scrolls around the bar: the document itself never does. */
export function useCompactBar(bar: Readonly<Ref<HTMLElement | undefined>>, options: Ref<NavigationOptions>) {
  const store = useAppStore()
  const isCompact = ref(false)
  /** At the top of the scrolling area, and clear of the status bar if that area begins under it. */
  const place = ref({ top: '0px', paddingTop: '0px' })

  function follow(area: Element) {
    const wasCompact = isCompact.value
    isCompact.value = isCompactAt(offsetOf(bar.value), wasCompact, options.value)
    if (wasCompact || !isCompact.value) return
    const { top } = area.getBoundingClientRect()
    // A transformed area is the screen for what is fixed inside it.
    const screenTop = transformedAround(area)?.getBoundingClientRect().top ?? 0
    place.value = { top: `${top - screenTop}px`, paddingTop: `${Math.max(0, store.headHeight - top)}px` }
  }

  function scrollLength({ target }: Event) {
    if (target instanceof Element && bar.value && target.contains(bar.value)) follow(target)
  }

  // A refresh builds the bar anew in a page that stays scrolled.
  onMounted(() => {
    const area = scrolledAround(bar.value)
    if (area) follow(area)
  })

  // Scroll events do not bubble, but they can be caught on their way down.
  onMounted(() => document.addEventListener('scroll', scrollLength, { capture: true, passive: true }))
  onUnmounted(() => document.removeEventListener('scroll', scrollLength, { capture: true }))

  return { isCompact, place }
}

function transformedAround(element: Element | null): Element | undefined {
  if (!element) return undefined
  const { transform } = getComputedStyle(element)
  return transform && transform !== 'none' ? element : transformedAround(element.parentElement)
}
