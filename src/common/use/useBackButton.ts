import { getCurrentInstance, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { holdBackButton, type HoldOptions } from '../bridge/backButton'

/**
 * While `active` is true, the phone's back button calls `onBack` instead of closing the page. If several
 * views use the button, only the newest one is called. For example, a view that is being edited handles the
 * button before the popup around it closes.
 */
export function useBackButton(
  active: MaybeRefOrGetter<boolean>,
  onBack: () => void,
  options?: Omit<HoldOptions, 'owner'>,
): void {
  const owner = getCurrentInstance()
  watch(
    () => toValue(active),
    (isActive, _, onCleanup) => {
      if (isActive) onCleanup(holdBackButton(onBack, { ...options, owner }))
    },
    { immediate: true },
  )
}
