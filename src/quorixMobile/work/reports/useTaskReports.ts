import { logUnlessShown } from '@/common/http/failure'
import { sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import { confirmDialog } from '@/common/ui/dialog'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { useWholeList } from '@/common/use/useWholeList'
import { deleteTaskReport, getEvaluateReportListByTaskId } from '@/quorixMobile/foundation/api/taskApi'
import { deleteReportRecord, getTaskReportListByTaskId } from '@/quorixMobile/foundation/api/taskReportApi'

/**
 * A list of reports or comments that the user can delete. Nothing is loaded automatically. The page must call
 * `reload` at the start, and whenever it refreshes. `onRemoved` is called after the user has deleted an entry.
 */
function useDeletableEntries<Entry extends { taskReportId: string }>(
  load: () => Promise<{ data?: Entry[] | null }>,
  deleteEntry: (taskReportId: string) => Promise<unknown>,
  onRemoved: () => void,
) {
  const list = useWholeList(load)
  const { send } = useRefuseDoubleSending()

  async function askAndRemove({ taskReportId }: Entry) {
    const question = { title: '提示', message: '此操作将永久删除该记录，是否继续？' }
    if (!(await confirmDialog(question))) return
    const isThis = (entry: Entry) => entry.taskReportId === taskReportId
    const isDone = async () => !(await load()).data?.some(isThis)
    // `send` refuses a second attempt while the first request is still running. After that, `sendOrConfirmDone` accepts
    // a second attempt if the first one has deleted the entry.
    const key = `deletion of ${taskReportId}`
    await send(() => sendOrConfirmDone(key, () => deleteEntry(taskReportId), isDone), { key })
    list.rows.value = list.rows.value.filter((entry) => !isThis(entry))
    onRemoved()
  }

  return { ...list, remove: (entry: Entry) => askAndRemove(entry).catch(logUnlessShown) }
}

export const useTaskReports = (taskId: string, onRemoved: () => void) =>
  useDeletableEntries(() => getTaskReportListByTaskId(taskId), deleteReportRecord, onRemoved)

export const useTaskComments = (taskId: string, onRemoved: () => void) =>
  useDeletableEntries(() => getEvaluateReportListByTaskId(taskId), deleteTaskReport, onRemoved)

export type TaskReports = ReturnType<typeof useTaskReports>
