import { computed, watch } from 'vue'
import type { FormWidget } from '../core/types'
import { isHiddenAsEmpty, isShown } from '../core/visibility'
import { useLiveForm } from '../runtime/inject'

/**
 * For containers such as sections and tabs: tells whether the container is displayed. When the form has to
 * show a field inside the container, for example one with an error, `open` is called with the child that is
 * or contains this field.
 */
export function useContainerVisibility(element: FormWidget, open?: (child: FormWidget) => void) {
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
    isHiddenAsEmpty: computed(() => isHiddenAsEmpty(element, form)),
  }
}
