import { shallowReadonly, shallowRef, watch } from 'vue'
import type { StyleModel } from '../../core/types'

/** The last answer of a widget's model. It stays while the next one is under way, has failed or brought nothing. */
export function useLoadedData(owner: { data?: StyleModel }) {
  const loaded = shallowRef<unknown>()
  watch(
    () => owner.data,
    (model) => model?.loadStatus === '2' && model.data && (loaded.value = model.data),
    { immediate: true },
  )
  return shallowReadonly(loaded)
}
