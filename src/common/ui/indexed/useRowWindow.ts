import { computed, onBeforeUnmount, onMounted, shallowRef, watch, type Ref } from 'vue'
import { scrollAreaAround } from '../scrollArea'

/**
 * When the user scrolls, new rows are rendered in groups of this size. Otherwise almost every frame of the
 * scroll would have to render a new row.
 */
const STEP = 8

/**
 * Returns which rows of a long list are near the screen, so that only these are rendered. `heights` returns
 * the height of each row in pixels. Since the heights are known, rows far from the screen need not be
 * rendered or measured.
 */
export function useRowWindow(list: Readonly<Ref<HTMLElement | null>>, heights: () => number[]) {
  /** The distance of each row from the top of the list. The last number is the height of the whole list. */
  const tops = computed(() => {
    let top = 0
    return [0, ...heights().map((height) => (top += height))]
  })
  const count = computed(() => tops.value.length - 1)
  const topOf = (index: number) => tops.value[index] ?? 0

  /**
   * The visible part of the list (`top` and `height`), and the distance of its scroll area from the top of
   * the screen (`areaTop`).
   */
  const seen = shallowRef({ top: 0, height: innerHeight, areaTop: 0 })
  let area: Element | null = null

  function distance() {
    return list.value && area
      ? list.value.getBoundingClientRect().top - area.getBoundingClientRect().top - area.clientTop
      : 0
  }

  function measure() {
    const areaTop = area?.getBoundingClientRect().top ?? 0
    seen.value = { top: -distance(), height: area?.clientHeight || innerHeight, areaTop }
  }

  function rowAt(offset: number) {
    let [low, high] = [0, count.value]
    while (low < high) {
      const middle = (low + high) >> 1
      if (topOf(middle + 1) <= offset) low = middle + 1
      else high = middle
    }
    return low
  }

  // The rows one screen height above and below are rendered, too. Otherwise a fast scroll would show empty
  // space.
  const from = computed(() => {
    const first = rowAt(seen.value.top - seen.value.height)
    return first - (first % STEP)
  })
  const to = computed(() => {
    const last = rowAt(seen.value.top + 2 * seen.value.height)
    return Math.min(count.value, last - (last % STEP) + STEP)
  })

  onMounted(() => {
    area = list.value && scrollAreaAround(list.value)
    area?.addEventListener('scroll', measure, { passive: true })
    addEventListener('resize', measure)
    measure()
  })
  onBeforeUnmount(() => {
    area?.removeEventListener('scroll', measure)
    removeEventListener('resize', measure)
  })
  watch(tops, measure, { flush: 'post' })

  return {
    from,
    to,
    /** The index of the row at the top of the visible part. */
    first: computed(() => rowAt(seen.value.top)),
    /**
     * CSS for an element with `position: fixed` in front of the scroll area. Gives it the same top and height
     * as the scroll area. This is a text, because a new object would render the list again at every scroll
     * event.
     */
    areaStyle: computed(() => `top: ${seen.value.areaTop}px; height: ${seen.value.height}px`),
    /** The height of all rows above the rendered ones (`before`) and below them (`after`), in pixels. */
    before: computed(() => topOf(from.value)),
    after: computed(() => topOf(count.value) - topOf(to.value)),
    /** Scrolls the list until this row is at the top. */
    scrollTo: (index: number) => {
      if (area) area.scrollTop += distance() + topOf(index)
    },
  }
}
