import { onMounted, onScopeDispose, ref, watch, type Ref } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Returns a `max-height` for a list, so that the list fits on the screen. Then only the rows scroll, and the
 * bar above them stays visible. `height: 100%` would work only if all boxes around the list had a fixed
 * height.
 */
export function useMaxHeightOnScreen(
  box: Readonly<Ref<HTMLElement | null>>,
  changes: () => unknown,
): Ref<string | undefined, string | undefined> {
  const limit = ref<string>()

  function measure() {
    const area = box.value && scrollAreaAround(box.value)
    if (!box.value || !area?.clientHeight) return
    const top = box.value.getBoundingClientRect().top - area.getBoundingClientRect().top + area.scrollTop
    // If the list starts in the lower half of the screen or further down, the user scrolls to it first. So
    // the list can be as high as the whole screen.
    const left = top < area.clientHeight / 2 ? area.clientHeight - top : area.clientHeight
    limit.value = `${Math.floor(left)}px`
  }

  onMounted(measure)
  watch(changes, measure, { flush: 'post' })
  addEventListener('resize', measure)
  onScopeDispose(() => removeEventListener('resize', measure))
  return limit
}
