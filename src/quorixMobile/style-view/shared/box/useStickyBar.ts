import { computed, ref, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

const topOf = (element: Element | null) => element?.getBoundingClientRect().top ?? 0

/** A transformed box, such as a dialog, is the screen for all that is fixed inside it. */
function screenAround(element: Element | null): Element | null {
  if (!element) return null
  const { transform } = getComputedStyle(element)
  return transform && transform !== 'none' ? element : screenAround(element.parentElement)
}

/**
 * Where a tab bar sticks. The designer's `offset` counts from the top of the screen, but the page may scroll
 * below a title bar or inside a column, and the bar stays within that area.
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

    /** The kit reports when the bar comes into view, and every scroll. */
    follow(this: void) {
      const area = scrollArea()
      areaTop.value = topOf(area)
      screenTop.value = topOf(screenAround(area))
      isStuck.value = topOf(box.value) < topOnScreen.value
    },

    /** Another tab begins at its first row. The kit would scroll the document for that, which never moves. */
    showContentFromTop() {
      const area = scrollArea()
      if (area && isStuck.value) area.scrollTop -= topOnScreen.value - topOf(box.value)
    },
  }
}
