import { h } from 'vue'
import { Refusal } from '@/common/http/failure'
import { alertDialog, confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { messageOf, useSending } from '@/smallModules/answers'
import { callNativeCustomKey } from '@/smallModules/nativeHelper'
import { cancellationAccount } from '../../api/accountSecurityApi'
import DeletionWarning from './DeletionWarning.vue'

const confirmDeletion = () =>
  confirmDialog({
    title: '注销账号',
    message: () => h(DeletionWarning),
    cancelButtonText: '暂不注销',
    confirmButtonText: '确定注销',
    confirmButtonColor: 'var(--danger-color)',
  })

const SERVER_ERROR = 500

export function useAccountDeletion() {
  const { send } = useSending()
  let isUnanswered = false

  /** Whether the account is gone. After a lost answer a refusal says that, too: nobody knows it or its token any more. */
  async function cancelAccount() {
    const mayBeGone = isUnanswered
    // A phone without a network sends nothing.
    const isSent = navigator.onLine
    isUnanswered = true
    const answer = await cancellationAccount().catch((failure: unknown) => {
      const isRefusal = failure instanceof Refusal
      if (isRefusal && mayBeGone && failure.status !== SERVER_ERROR) return failure
      isUnanswered = mayBeGone || (!isRefusal && isSent)
      throw failure
    })
    isUnanswered = false
    return { isGone: Boolean(answer.data) || (mayBeGone && answer.status !== 200), reason: messageOf(answer) }
  }

  return async function deleteAccount() {
    if (!(await confirmDeletion())) return
    await send(
      cancelAccount,
      ({ isGone, reason }) =>
        isGone
          ? callNativeCustomKey('logOut', { outType: 'deleteUser' })
          : alertDialog({ message: reason, confirmButtonText: '知道了' }),
      () => toast('注销失败'),
    )
  }
}
