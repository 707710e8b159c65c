import { ref, shallowRef, watch, type WatchSource } from 'vue'
import { blockAt } from './evaluation'

/** Ties a list of names to a positioned, scrolling pane with one block for each. */
export function useCategoryPane(blocksSource: WatchSource) {
  const pane = shallowRef<HTMLElement>()
  const current = ref(0)
  /** Lets the last block reach the top. */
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
