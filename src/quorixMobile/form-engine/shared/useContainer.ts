import { computed, watch } from 'vue'
import type { FormWidget } from '../core/types'
import { isDropped, isShown } from '../core/visibility'
import { useLiveForm } from '../runtime/inject'

/** `open` is called with the container's child in or at which the user's attention is wanted. */
export function useContainer(element: FormWidget, open?: (child: FormWidget) => void) {
  const form = useLiveForm()

  watch(
    () => form.revealed,
    (way) => {
      const child = way.includes(element) && way[way.indexOf(element) + 1]
      if (child) open?.(child)
    },
  )

  return {
    isShown: computed(() => isShown(element, form)),
    isDropped: computed(() => isDropped(element, form)),
  }
}
