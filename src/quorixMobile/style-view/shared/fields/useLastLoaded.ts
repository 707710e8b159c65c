import { shallowRef, watch } from 'vue'
import type { StyleModel } from '../../core/types'

interface KeepingRules {
  /** For a list that says so when it fails: rows of another filter must not come back during the retry. */
  dropsOnFailure?: boolean
  /** An answer that brings nothing leaves the one before it. */
  ignoresEmpty?: boolean
}

/** The newest model that has loaded; it stays while the next one loads. */
export function useLastLoaded(owner: { data?: StyleModel }, rules: KeepingRules = {}) {
  const loaded = shallowRef<StyleModel>()
  watch(
    () => owner.data,
    (model) => {
      if (model?.loadStatus === '2' && (model.data || !rules.ignoresEmpty)) loaded.value = model
      else if (model?.loadStatus === '3' && rules.dropsOnFailure) loaded.value = undefined
    },
    { immediate: true },
  )
  return loaded
}
