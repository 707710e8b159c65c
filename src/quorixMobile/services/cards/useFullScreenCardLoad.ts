import { VARovaru } from '@/common/bridge/VARovaru'
import { isInBackground } from '@/common/http/backgroundReload'
import { useLoad } from '@/common/use/useLoad'

/**
 * Loads the content of a card page immediately, and again after a tap on 重新加载 (reload). Also tells the shell
 * to let the page fill the whole screen.
 */
export function useFullScreenCardLoad<Value>(load: () => Promise<Value>) {
  VARovaru.setNativeExpandStyleMethod({ type: '1', data: '2' })
  const { value, failure, reload } = useLoad(load)

  function clearAndReload() {
    if (!isInBackground()) value.value = undefined
    return reload()
  }

  return { value, failure, reload: clearAndReload }
}
