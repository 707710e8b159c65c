import { readonly, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { useModuleStore } from '@/smallModules/store'
import type { FriendQuery } from '../../api/contactFriendApi'
import { isOpenApply, readApplies } from './friendRequests'

/** How many people wait for the user's answer. Without an answer of the service it is none. */
export function useOpenApplies(failureText?: string) {
  const userId = useModuleStore().userInfo?.userId
  const openApplies = ref(0)
  const latest = useLatest()

  async function count(query: FriendQuery | undefined) {
    const isLatest = latest.start()
    try {
      const applies = await readApplies(query)
      if (isLatest()) openApplies.value = applies.filter((apply) => isOpenApply(apply, userId)).length
    } catch (failure) {
      alreadyShown(failure)
      if (!isLatest()) return
      openApplies.value = 0
      if (failureText) toast(failureText)
    }
  }

  return { openApplies: readonly(openApplies), count }
}
