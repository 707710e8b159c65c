import { ref, shallowRef, watch, type WatchSource } from 'vue'
import { blockAt } from './evaluation'

/**
 * Connects a list of category names with a scrolling pane that has one `<section>` for each category. When
 * the user scrolls the pane, the name of the visible category is highlighted. `goTo` scrolls the pane to a
 * category.
 * The pane needs a CSS `position`, because the positions of the sections are measured relative to it.
 */
export function useCategoryPane(blocksSource: WatchSource) {
  const pane = shallowRef<HTMLElement>()
  const current = ref(0)
  /**
   * The height of the empty space below the last section. Without this space, the last section could not be
   * scrolled to the top.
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
