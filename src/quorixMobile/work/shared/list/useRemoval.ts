import { alreadyShown, isCancelled, Refusal, TransportFailure } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastFailure, toastSuccess } from '@/common/ui/toast'

/** What "删除" under a swiped task or result does. */
export function useRemoval(request: (id: string) => Promise<unknown>, reload: () => unknown) {
  const { send } = useOneSending()
  /** Their deletion was sent and not answered: a refusal may mean that they have gone. */
  const unsure = new Set<string>()

  return async function remove({ id }: { id: string }) {
    if (!(await confirmDialog({ message: '确定要删除该任务吗？' }))) return
    try {
      await send(() => request(id), undefined, id)
      toastSuccess('移除成功')
    } catch (error) {
      alreadyShown(error)
      const hasGone = error instanceof Refusal && unsure.has(id)
      if (error instanceof TransportFailure) unsure.add(id)
      if (!hasGone) return isCancelled(error) || toastFailure('移除失败')
    }
    void reload()
  }
}
