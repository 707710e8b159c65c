import { onMounted, onScopeDispose, ref, watch, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * The `max-height` of a list that scrolls under its own bar: what is left of the screen below the box's top.
 * A height of 100% alone would hold only where the designer has given every box around it a height.
 */
export function useScreenLimit(box: Readonly<Ref<HTMLElement | null>>, changes: () => unknown) {
  const limit = ref<string>()

  function measure() {
    const area = box.value && scrollAreaAround(box.value)
    if (!box.value || !area?.clientHeight) return
    const top = box.value.getBoundingClientRect().top - area.getBoundingClientRect().top + area.scrollTop
    // A list far down the page is scrolled to first, and then has the whole screen.
    const left = top < area.clientHeight / 2 ? area.clientHeight - top : area.clientHeight
    limit.value = `${Math.floor(left)}px`
  }

  onMounted(measure)
  watch(changes, measure, { flush: 'post' })
  addEventListener('resize', measure)
  onScopeDispose(() => removeEventListener('resize', measure))
  return limit
}
