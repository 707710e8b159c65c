import { shallowRef, watch } from 'vue'
import type { StyleModel } from '../../core/types'

/**
 * The newest model that has loaded; it stays while the next one loads. `dropsOnFailure` is for a list that says
 * so when it fails: its old rows, perhaps those of another filter, must not come back during the retry.
 */
export function useLastLoaded(owner: { data?: StyleModel }, { dropsOnFailure = false } = {}) {
  const loaded = shallowRef<StyleModel>()
  watch(
    () => owner.data,
    (model) => {
      if (model?.loadStatus === '2') loaded.value = model
      else if (model?.loadStatus === '3' && dropsOnFailure) loaded.value = undefined
    },
    { immediate: true },
  )
  return loaded
}
