import { computed, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

const topOf = (element: Element | null) => element?.getBoundingClientRect().top ?? 0

/**
 * Inside an element with a CSS transform, such as a dialog, `position: fixed` refers to that element instead
 * of the screen. Returns the nearest such element, or null if there is none.
 */
function screenAround(element: Element | null): Element | null {
  if (!element) return null
  const { transform } = getComputedStyle(element)
  return transform && transform !== 'none' ? element : screenAround(element.parentElement)
}

/**
 * Calculates the position at which a tab bar stays while the page scrolls. The page designer sets this
 * position as a distance from the top of the screen (`offset`). If the scrolling area starts lower, for
 * example below a title bar, the tab bar stays at the top of that area.
 */
export function useStickyBar(box: Readonly<Ref<HTMLElement | null>>, offset: () => number) {
  const isStuck = ref(false)
  const areaTop = ref(0)
  const screenTop = ref(0)
  const topOnScreen = computed(() => Math.max(areaTop.value, screenTop.value + offset()))
  const scrollArea = () => box.value && scrollAreaAround(box.value)

  return {
    isStuck,
    topOnScreen,
    topInScrollArea: computed(() => topOnScreen.value - areaTop.value),

    /**
     * Calculates the position again. Vant calls this function when the bar becomes visible and on every
     * scroll.
     */
    follow(this: void) {
      const area = scrollArea()
      areaTop.value = topOf(area)
      screenTop.value = topOf(screenAround(area))
      isStuck.value = topOf(box.value) < topOnScreen.value
    },

    /**
     * Scrolls to the first row after the user has chosen another tab. Vant would scroll the document instead,
     * which has no effect, because the document never scrolls.
     */
    showContentFromTop() {
      const area = scrollArea()
      if (area && isStuck.value) area.scrollTop -= topOnScreen.value - topOf(box.value)
    },
  }
}
