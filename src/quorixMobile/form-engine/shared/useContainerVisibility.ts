import { computed, watch } from 'vue'
import { isHiddenAsEmpty } from '../core/hiddenAsEmpty'
import type { FormWidget } from '../core/types'
import { isShown } from '../core/visibility'
import { useLiveForm } from '../runtime/inject'

/**
 * Returns whether a container, such as a section or a tab, is displayed.
 * `revealChild` is called when the form must show a field inside the container, for example a field with an
 * error. `child` is the part of the container in which this field is, so that a container with tabs can open
 * the right tab.
 */
export function useContainerVisibility(container: FormWidget, revealChild?: (child: FormWidget) => void) {
  const form = useLiveForm()

  watch(
    () => form.revealed,
    (way) => {
      const child = way.includes(container) && way[way.indexOf(container) + 1]
      if (child) revealChild?.(child)
    },
  )

  return {
    isShown: computed(() => isShown(container, form)),
    isHiddenAsEmpty: computed(() => isHiddenAsEmpty(container, form)),
  }
}
