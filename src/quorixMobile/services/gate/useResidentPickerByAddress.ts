import { ref, shallowRef } from 'vue'
import { useLatest } from '@/common/use/useLatest'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { getUsersByDetailsInfo, type YqfkUser } from './yqfkApi'

/**
 * Searches for the residents at an address, and offers them in a dialog. A response is ignored if a newer
 * search has started, or if `close` was called in the meantime.
 */
export function useResidentPickerByAddress() {
  const address = ref('')
  const residents = shallowRef<YqfkUser[]>([])
  const chosen = shallowRef<YqfkUser>()
  const isOpen = ref(false)
  const latest = useLatest()

  function close() {
    latest.cancel()
    isOpen.value = false
  }

  async function lookUp(typed: string) {
    close()
    if (!typed) return
    const isLatest = latest.start()
    chosen.value = undefined
    try {
      const { data } = await getUsersByDetailsInfo(typed)
      if (!isLatest()) return
      address.value = typed
      residents.value = data ?? []
      isOpen.value = residents.value.length > 0
    } catch (error) {
      if (isLatest()) toastFailed('查询业主信息失败', error)
    }
  }

  return { address, residents, chosen, isOpen, lookUp, close }
}
