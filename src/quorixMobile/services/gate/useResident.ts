import { computed } from 'vue'
import { isInBackground } from '@/common/http/backgroundReload'
import { useLoad } from '@/common/use/useLoad'
import { toastFailed } from '@/quorixMobile/foundation/http/toastFailed'
import { getYqfkUser } from './yqfkApi'

/**
 * Loads the resident with this id. The old record stays visible during a reload, and also if the reload
 * fails.
 */
export function useResident(id: string) {
  const { value, failure, reload } = useLoad(() => {
    // If a background reload fails, no message is shown. It could replace the message that the user's decision
    // about the resident was not saved.
    const isUnasked = isInBackground()
    return getYqfkUser(id).catch((error: unknown) => {
      if (!isUnasked) toastFailed('获取业主信息失败', error)
      throw error
    })
  })

  return {
    resident: computed(() => value.value?.data),
    failure,
    isMissing: computed(() => value.value !== undefined && !value.value.data),
    reload,
  }
}
