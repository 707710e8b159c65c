import { ref, shallowRef, watch, type WatchSource } from 'vue'
import { blockAt } from './evaluation'

/**
 * Connects a list of category names with a scrolling pane that has one `<section>` for each category.
 * Scrolling highlights the current name, and `goTo` scrolls to a section. The pane must have a CSS
 * `position`, because the offsets of the sections are measured from it.
 */
export function useCategoryPane(blocksSource: WatchSource) {
  const pane = shallowRef<HTMLElement>()
  const current = ref(0)
  /**
   * The height of the empty space below the last section, so that this section can be scrolled to the top.
   */
  const bottomSpace = ref(0)

  const blocks = () => Array.from(pane.value?.querySelectorAll('section') ?? [])

  function measure() {
    bottomSpace.value = Math.max(0, (pane.value?.clientHeight ?? 0) - (blocks().pop()?.offsetHeight ?? 0))
  }
  watch(blocksSource, measure, { flush: 'post' })

  function follow() {
    const offsets = blocks().map(({ offsetTop }) => offsetTop)
    current.value = blockAt(offsets, pane.value?.scrollTop ?? 0)
  }

  function goTo(index: number) {
    if (pane.value) pane.value.scrollTop = blocks()[index]?.offsetTop ?? 0
    current.value = index
  }

  return { pane, current, bottomSpace, follow, goTo }
}
