import { ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { toast } from '@/common/ui/toast'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { nonStaffApi, type FriendApplication, type Friendship } from '../../api/nonStaffApi'

type Friend = Pick<
  FriendApplication,
  'businessCategoryId' | 'friendEnterpriseId' | 'friendUserId' | 'fromTitleName'
>

/** Sends a friend request to a person in a directory, or removes the person from the user's friends. */
export function useFriendship(friend: () => Friend, onRemoved: () => void) {
  const user = useAppStore().userInfo
  const isDialogOpen = ref(false)
  const reason = ref('')
  /** The text of a friend request that failed. The dialog shows it again at the next attempt. */
  let unsent = ''

  function friendship(): Friendship {
    const { businessCategoryId, friendEnterpriseId, friendUserId } = friend()
    const { enterpriseId: currentEnterpriseId, userId: currentUserId } = user ?? {}
    return { businessCategoryId, currentEnterpriseId, currentUserId, friendEnterpriseId, friendUserId }
  }

  const applying = useRefuseDoubleSending()

  function openDialog() {
    reason.value = unsent || `Hi，我是${user?.userName ?? ''}，希望和你交流`
    isDialogOpen.value = true
  }

  /** Sends the friend request. Resolves with true if this was successful. */
  async function apply(applyReason: string): Promise<boolean> {
    if (!applyReason) return false
    try {
      const { fromTitleName } = friend()
      const application = { ...friendship(), applyReason, fromTitleName }
      // The user can close the dialog with the phone's back button while the request is pending, and then
      // open it again. `useRefuseDoubleSending` prevents a second identical request.
      await applying.send(() => nonStaffApi.applyContactsFriend(application), { key: friendship() })
      unsent = ''
      toast('申请已提交')
      return true
    } catch (error) {
      logUnlessShown(error)
      unsent = applyReason
      return false
    }
  }

  async function remove() {
    if (!(await confirmDialog({ message: '确定删除好友吗?' }))) return
    try {
      const ended = friendship()
      await whileSending(() =>
        sendOrConfirmDone(`unfriend ${JSON.stringify(ended)}`, () => nonStaffApi.removeContactsFriend(ended)),
      )
      onRemoved()
    } catch (error) {
      logUnlessShown(error)
    }
  }

  return { isDialogOpen, reason, openDialog, apply, remove }
}
