import { h } from 'vue'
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

export function useAccountDeletion() {
  const { send } = useSending()

  return async function deleteAccount() {
    if (!(await confirmDeletion())) return
    await send(
      cancellationAccount,
      (answer) =>
        answer.data
          ? callNativeCustomKey('logOut', { outType: 'deleteUser' })
          : alertDialog({ message: messageOf(answer), confirmButtonText: '知道了' }),
      () => toast('注销失败'),
    )
  }
}
