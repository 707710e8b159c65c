import { alreadyShown, isCancelled } from '@/common/http/failure'
import { settle } from '@/common/http/settle'
import { confirmDialog } from '@/common/ui/dialog'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastFailure, toastSuccess } from '@/common/ui/toast'

/** What "删除" under a swiped task or result does. */
export function useRemoval(request: (id: string) => Promise<unknown>, reload: () => unknown) {
  const { send } = useOneSending()

  return async function remove({ id }: { id: string }) {
    if (!(await confirmDialog({ message: '确定要删除该任务吗？' }))) return
    try {
      const answer = await send(() => settle(`deletion of ${id}`, () => request(id)), undefined, id)
      // Refused after a try without an answer: the list will show whether it has gone.
      if (answer) toastSuccess('移除成功')
      void reload()
    } catch (error) {
      alreadyShown(error)
      if (!isCancelled(error)) toastFailure('移除失败')
    }
  }
}
