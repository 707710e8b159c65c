import { logUnlessShown } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { toastSuccess } from '@/common/ui/toast'
import { memoScheduleApi } from '../api/memoScheduleApi'
import { askSeriesScope } from './askSeriesScope'

interface Doomed {
  id: string
  showDay?: string | null
  repitFlag?: string
}

/**
 * Deletes a memo, a whole series or one of its occurrences, after the user has confirmed. Resolves with true
 * if something was deleted.
 */
export async function confirmAndDeleteMemo({ id, showDay, repitFlag }: Doomed): Promise<boolean> {
  const scope = repitFlag === '1' ? await askSeriesScope('删除') : 'series'
  if (!scope || !(await confirmDialog({ message: '确定执行此操作?' }))) return false
  try {
    await whileSending(() =>
      scope === 'series'
        ? memoScheduleApi.deleteByLogic(id)
        : memoScheduleApi.deleteByShowDay(id, { showDay }),
    )
  } catch (error) {
    logUnlessShown(error)
    return false
  }
  toastSuccess('删除成功')
  return true
}
