import { inject, provide, readonly, ref, type InjectionKey } from 'vue'
import { VARovaru } from '@/common/bridge/VARovaru'
import { toast } from '@/common/ui/toast'
import { modifyTaskName } from '@/quorixMobile/foundation/api/taskApi'
import { useTaskComments, useTaskReports } from '../../reports/useTaskReports'
import { useAutoSavedTitle } from './useAutoSavedTitle'
import { useLoadedTask } from './useLoadedTask'
import { useUnloadedDetailLists } from './useUnloadedDetailLists'
import { useUnsavedChanges } from './useUnsavedChanges'

const taskKey: InjectionKey<TaskState> = Symbol('task')

/**
 * Creates the state of the page with a task's details. All panels of the page share this state. If a panel
 * calls `change`, all panels show the changed task. Panels never call each other.
 */
export function provideUnloadedTask(taskId: string) {
  const { loaded, info, failure, change, reloadTask } = useLoadedTask(taskId)
  const { members, chats, serverTime } = useUnloadedDetailLists(taskId)
  const reports = useTaskReports(taskId, onEntryDeleted)
  const comments = useTaskComments(taskId, onEntryDeleted)

  const title = useAutoSavedTitle(
    () => loaded.value?.taskTitle ?? '',
    async (taskName) => {
      await modifyTaskName({ taskId, taskName })
      change({ taskTitle: taskName })
    },
  )
  const { uploads, pendingSaves, isUnsaved, keepPageOpenUntilSaved } = useUnsavedChanges(title)

  /** Increases with every refresh. Panels that load data of their own then reload it. */
  const refreshes = ref(0)

  /** Reloads everything that the page shows: the task, the lists, and the data of the panels. */
  async function refresh() {
    refreshes.value++
    for (const list of [members, reports, comments, chats]) void list.reload()
    await reloadTask()
  }

  /** Loads everything when the page opens, and when the user tries again after a failure. */
  async function load() {
    if (taskId) await refresh()
    if (!loaded.value) toast('获取任务失败')
  }

  /**
   * Called after the user has deleted a comment or a report. The panels already show this. But other data of the task may
   * depend on it, so the native app is asked to reload the whole page. Unsaved changes would be lost then. So while
   * something is unsaved, the page is not reloaded.
   */
  function onEntryDeleted() {
    if (!isUnsaved.value) VARovaru.reloadWebviewFromNative()
  }

  const task = {
    taskId,
    /** For parts of the page that are also visible without a task, such as the title bar. Panels use `info`. */
    loaded,
    info,
    failure,
    change,
    load,
    refresh,
    refreshes: readonly(refreshes),
    reloadTask,
    members,
    reports,
    comments,
    chats,
    serverTime,
    title,
    uploads,
    pendingSaves,
    isUnsaved,
    keepPageOpenUntilSaved,
  }
  provide(taskKey, task)
  return task
}

export type TaskState = ReturnType<typeof provideUnloadedTask>

/**
 * Returns the state that `provideUnloadedTask` has created. Call this in the panels on the page with a task's
 * details.
 */
export const useShownTask = (): TaskState => inject(taskKey) as TaskState
