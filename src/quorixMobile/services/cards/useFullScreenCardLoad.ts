import { ref, shallowRef } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { logUnlessShown, Refusal } from '@/common/http/failure'
import { StorageFailure } from '@/common/use/changeStored'
import { useLatest } from '@/common/use/useLatest'

/** The error message of the card pages if the cause is unknown. */
export const NOT_LOADED = '获取数据失败'

/**
 * Thrown if a card does not exist where the page expects it: on the server, or among the cards on this phone.
 */
export class MissingCard extends Error {
  override message = NOT_LOADED
}

function reasonOf(failure: unknown) {
  if (failure instanceof StorageFailure || failure instanceof MissingCard) return failure.message
  logUnlessShown(failure)
  return (failure instanceof Refusal && failure.message) || NOT_LOADED
}

/**
 * Loads the content of a card page immediately, and again after a tap on 重新加载 (reload). Also tells the shell
 * to let the page fill the whole screen. With `fixedErrorText`, every error is displayed with this text.
 */
export function useFullScreenCardLoad<Value>(load: () => Promise<Value>, fixedErrorText?: string) {
  const value = shallowRef<Value>()
  const failureText = ref<string>()
  const failure = shallowRef<unknown>()
  const latest = useLatest()
  VARovaru.setNativeExpandStyleMethod({ type: '1', data: '2' })

  async function reload() {
    const isLatest = latest.start()
    value.value = undefined
    failureText.value = undefined
    try {
      const loaded = await load()
      if (isLatest()) value.value = loaded
    } catch (error) {
      const reason = reasonOf(error)
      if (!isLatest()) return
      failure.value = error
      failureText.value = fixedErrorText ?? reason
    }
  }

  void reload()
  return { value, failureText, failure, reload }
}
