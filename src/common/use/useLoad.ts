import { ref, shallowRef } from 'vue'
import { alreadyShown } from '../http/failure'
import { freshAnswer } from './freshAnswer'
import { useLatest } from './useLatest'

/**
 * Loads what a page needs, at once. `failure` is why that failed: `NetworkError`, `FailedView` and `RetryLine` say it.
 * The page may assign to `value` what the user has changed: a reload under way then asks again.
 */
export function useLoad<Value>(load: () => Promise<Value>) {
  const value = shallowRef<Value>()
  /** Whether there was an answer: a good one may hold nothing. */
  const isLoaded = ref(false)
  const failure = shallowRef<unknown>()
  const latest = useLatest()

  async function reload() {
    const isLatest = latest.start()
    failure.value = undefined
    try {
      const loaded = await freshAnswer(value, load, isLatest)
      if (!isLatest()) return
      value.value = loaded
      isLoaded.value = true
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) failure.value = error || new Error('The load failed without a reason.')
    }
  }

  void reload()
  return { value, isLoaded, failure, reload }
}
