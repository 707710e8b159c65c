import { computed } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { isInBackground } from '@/common/http/backgroundReload'
import { Refusal } from '@/common/http/failure'
import { StorageFailure } from '@/common/use/changeStored'
import { useLoad } from '@/common/use/useLoad'

/** The error message of the card pages if the cause is unknown. */
export const NOT_LOADED = '获取数据失败'

const reasonOf = (failure: unknown) =>
  ((failure instanceof StorageFailure || failure instanceof Refusal) && failure.message) || NOT_LOADED

/**
 * Loads the content of a card page immediately, and again after a tap on 重新加载 (reload). Also tells the shell
 * to let the page fill the whole screen. With `fixedErrorText`, every error is displayed with this text.
 */
export function useFullScreenCardLoad<Value>(load: () => Promise<Value>, fixedErrorText?: string) {
  VARovaru.setNativeExpandStyleMethod({ type: '1', data: '2' })
  const { value, failure, reload } = useLoad(load)
  const failureText = computed(() =>
    failure.value ? (fixedErrorText ?? reasonOf(failure.value)) : undefined,
  )

  function clearAndReload() {
    if (!isInBackground()) value.value = undefined
    return reload()
  }

  return { value, failureText, failure, reload: clearAndReload }
}
