import { readonly, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { useModuleStore } from '@/smallModules/store'
import type { FriendQuery } from '../../api/contactFriendApi'
import { isOpenApply, readApplies } from './friendRequests'

/**
 * Counts the friend requests in a directory that the user has not answered yet. The number is 0 if they
 * cannot be loaded. The user only reads about this if `failureText` is set.
 */
export function useOpenApplyCount(failureText?: string) {
  const userId = useModuleStore().userInfo?.userId
  const openApplies = ref(0)
  const latest = useLatest()

  async function count(query: FriendQuery | undefined) {
    const isLatest = latest.start()
    try {
      const applies = await readApplies(query, { alertError: false })
      if (isLatest()) openApplies.value = applies.filter((apply) => isOpenApply(apply, userId)).length
    } catch (failure) {
      logUnlessShown(failure)
      if (!isLatest()) return
      openApplies.value = 0
      if (failureText) toast(failureText)
    }
  }

  return { openApplies: readonly(openApplies), count }
}
