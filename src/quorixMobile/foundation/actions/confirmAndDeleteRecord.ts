import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import { toastFailed } from '../http/toastFailed'
import { deleteRecordWithoutAsking } from './deletion'

/**
 * Asks the user for confirmation, deletes the record, and shows whether that succeeded. Returns true if the
 * record has been deleted.
 */
export async function confirmAndDeleteRecord(route: string, id: string): Promise<boolean> {
  if (!(await confirmDialog({ message: '确定要删除？' }))) return false
  try {
    await whileSending(() => deleteRecordWithoutAsking(route, id))
    toastSuccess('删除成功')
    return true
  } catch (error) {
    toastFailed('删除失败', error)
    return false
  }
}
