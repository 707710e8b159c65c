import { computed, onBeforeUnmount, onMounted, shallowRef, watch, type Ref } from 'vue'
import { scrollAreaAround } from '../scrollArea'

/** The window moves in steps, so that most frames of a scroll draw nothing. */
const STEP = 8

/** Which rows of a list lie near the screen. Their heights are known, so thousands of others cost nothing. */
export function useRowWindow(list: Readonly<Ref<HTMLElement | null>>, heights: () => number[]) {
  /** Where each row begins; at the end, the whole height. */
  const tops = computed(() => {
    let top = 0
    return [0, ...heights().map((height) => (top += height))]
  })
  const count = computed(() => tops.value.length - 1)
  const topOf = (index: number) => tops.value[index] ?? 0

  /** The part of the list that is on the screen, and where on the screen its scrolling area begins. */
  const seen = shallowRef({ top: 0, height: innerHeight, areaTop: 0 })
  let area: Element | null = null

  function distance() {
    return list.value && area
      ? list.value.getBoundingClientRect().top - area.getBoundingClientRect().top - area.clientTop
      : 0
  }

  function look() {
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

  // A screenful above and below is drawn too: a quick finger outruns the drawing.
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
    area?.addEventListener('scroll', look, { passive: true })
    addEventListener('resize', look)
    look()
  })
  onBeforeUnmount(() => {
    area?.removeEventListener('scroll', look)
    removeEventListener('resize', look)
  })
  watch(tops, look, { flush: 'post' })

  return {
    from,
    to,
    /** The row at the top of the screen. */
    first: computed(() => rowAt(seen.value.top)),
    /** The scrolling area's place on the screen. */
    areaStyle: computed(() => ({ top: `${seen.value.areaTop}px`, height: `${seen.value.height}px` })),
    /** The room that the rows above and below the window take. */
    before: computed(() => topOf(from.value)),
    after: computed(() => topOf(count.value) - topOf(to.value)),
    /** Brings a row to the top of the scrolling area. */
    scrollTo: (index: number) => {
      if (area) area.scrollTop += distance() + topOf(index)
    },
  }
}
