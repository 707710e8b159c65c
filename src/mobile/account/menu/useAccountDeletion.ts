import { h } from 'vue'
import { Refusal } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { alertDialog, confirmDialog } from '@/common/ui/dialog'
import { toast } from '@/common/ui/toast'
import { messageOf, useSending } from '@/smallModules/answers'
import { callNativeCustomKey } from '@/smallModules/nativeHelper'
import { cancellationAccount } from '../../api/accountSecurityApi'
import { readOwnDetails } from '../shared/ownRecords'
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

/** Nobody knows a deleted account or its token any more. */
async function isAccountGone() {
  try {
    return !Object.keys(await readOwnDetails()).length
  } catch (failure) {
    if (failure instanceof Refusal) return failure.status !== SERVER_ERROR
    throw failure
  }
}

export function useAccountDeletion() {
  const { send } = useSending()
  let isUnanswered = false

  /** Looks only after a refusal: an account that cannot be read can still be deleted, or say why it stays. */
  async function cancelAccount(): Promise<Partial<ResponseEnvelope>> {
    const mayBeGone = isUnanswered
    isUnanswered = true
    const answer = await cancellationAccount().catch((failure: unknown) => {
      if (failure instanceof Refusal) return failure
      throw failure
    })
    if (mayBeGone && answer.status !== 200 && (await isAccountGone())) return { data: true }
    // A yes may come when nobody waits for it any more. Status 0 is somebody else's page in place of the answer.
    isUnanswered = Boolean(answer.data) || !answer.status || answer.status === SERVER_ERROR
    if (answer instanceof Refusal) throw answer
    return answer
  }

  return async function deleteAccount() {
    if (!(await confirmDeletion())) return
    await send(
      cancelAccount,
      (answer) =>
        answer.data
          ? callNativeCustomKey('logOut', { outType: 'deleteUser' })
          : alertDialog({ message: messageOf(answer), confirmButtonText: '知道了' }),
      () => toast('注销失败'),
    )
  }
}
