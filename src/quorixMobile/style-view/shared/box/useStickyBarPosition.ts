import { computed, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

export const topOf = (element: Element | null) => element?.getBoundingClientRect().top ?? 0

/**
 * Returns the nearest element with a CSS transform, such as a dialog, or null if there is none. Inside such
 * an element, `position: fixed` refers to this element instead of the screen.
 */
export function screenAround(element: Element | null): Element | null {
  if (!element) return null
  const { transform } = getComputedStyle(element)
  return transform && transform !== 'none' ? element : screenAround(element.parentElement)
}

/**
 * Calculates the position of a tab bar that stays visible while the page scrolls. `offset` is the distance
 * from the top of the screen that was set in the page designer. If the scrolling area starts lower, for
 * example below a title bar, the tab bar stays at the top of that area.
 */
export function useStickyBarPosition(box: Readonly<Ref<HTMLElement | null>>, offset: () => number) {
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
