import { alreadyShown } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { toastFailure, toastSuccess } from '@/common/ui/toast'

/** What "删除" under a swiped task or result does. */
export async function removeRow(request: () => Promise<unknown>, reload: () => unknown): Promise<void> {
  if (!(await confirmDialog({ message: '确定要删除该任务吗？' }))) return
  try {
    await request()
    toastSuccess('移除成功')
    void reload()
  } catch (error) {
    alreadyShown(error)
    toastFailure('移除失败')
  }
}
