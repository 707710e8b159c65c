import { logUnlessShown } from '@/common/http/failure'
import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { confirmDialog } from '@/common/ui/dialog'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { useWholeList } from '@/common/use/useWholeList'
import { deleteReportRecord, getTaskReportListByTaskId } from '@/quorixMobile/foundation/api/taskReportApi'
import type { TaskReportRecord } from '@/quorixMobile/foundation/types/report'

/**
 * The reports on a task, for `TaskReportList`. Nothing is loaded automatically. The page must call `reload`
 * at the start, and whenever it refreshes. `onRemoved` is called after the user has deleted a report.
 */
export function useTaskReports(taskId: () => string, onRemoved: () => void) {
  const list = useWholeList(() => getTaskReportListByTaskId(taskId()))
  const { send } = useRefuseDoubleSending()

  async function askAndRemove({ taskReportId }: TaskReportRecord) {
    const question = { title: '提示', message: '此操作将永久删除该记录，是否继续？' }
    if (!(await confirmDialog(question))) return
    const isThis = (report: TaskReportRecord) => report.taskReportId === taskReportId
    const request = () => deleteReportRecord(taskReportId)
    const isDone = async () => !(await getTaskReportListByTaskId(taskId())).data?.some(isThis)
    const key = `deletion of ${taskReportId}`
    await send(() => sendOrConfirmDone(key, request, isDone), { key })
    list.rows.value = list.rows.value.filter((report) => !isThis(report))
    onRemoved()
  }

  return {
    ...list,
    remove: (report: TaskReportRecord) => askAndRemove(report).catch(logUnlessShown),
  }
}

export type TaskReports = ReturnType<typeof useTaskReports>
