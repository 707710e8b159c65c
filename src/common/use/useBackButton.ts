import { getCurrentInstance, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { holdBackButton, type HoldOptions } from '../bridge/backButton'

/**
 * Answers the phone's back button while `active` is true. The newest holder answers, so a view that holds the
 * button while it is being edited is asked before the popup or the page around it closes.
 */
export function useBackButton(
  active: MaybeRefOrGetter<boolean>,
  answer: () => void,
  options?: Omit<HoldOptions, 'owner'>,
): void {
  const owner = getCurrentInstance()
  watch(
    () => toValue(active),
    (isActive, _, onCleanup) => {
      if (isActive) onCleanup(holdBackButton(answer, { ...options, owner }))
    },
    { immediate: true },
  )
}
