import { ref, shallowRef } from 'vue'
import { blockAt } from './evaluation'

/**
 * Connects a list of category names with a scrolling pane that has one `<section>` for each category. When
 * the user scrolls the pane, the name of the visible category is highlighted. `goTo` scrolls the pane to a
 * category.
 * The pane needs a CSS `position`, because the positions of the sections are measured relative to it.
 */
export function useCategoryPane() {
  const pane = shallowRef<HTMLElement>()
  const current = ref(0)
  const blocks = () => Array.from(pane.value?.querySelectorAll('section') ?? [])

  function follow() {
    const offsets = blocks().map(({ offsetTop }) => offsetTop)
    current.value = blockAt(offsets, pane.value?.scrollTop ?? 0)
  }

  function goTo(index: number) {
    if (pane.value) pane.value.scrollTop = blocks()[index]?.offsetTop ?? 0
    current.value = index
  }

  return { pane, current, follow, goTo }
}
