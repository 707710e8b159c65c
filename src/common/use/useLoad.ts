import { ref, shallowRef } from 'vue'
import { alreadyShown, networkTypeOf } from '../http/failure'
import type { NetworkType } from '../types/envelope'
import { useLatest } from './useLatest'

/** Loads what a page needs, at once. After a failure `networkType` and `reload` are what `NetworkError` wants. */
export function useLoad<Value>(load: () => Promise<Value>, unusableAnswerType?: NetworkType) {
  const value = shallowRef<Value>()
  const networkType = ref<NetworkType>()
  const latest = useLatest()

  async function reload() {
    const isLatest = latest.start()
    networkType.value = undefined
    try {
      const loaded = await load()
      if (isLatest()) value.value = loaded
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) networkType.value = networkTypeOf(error, unusableAnswerType)
    }
  }

  void reload()
  return { value, networkType, reload }
}
