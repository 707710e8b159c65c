// Loads and saves the status of a task, or the status and the progress of a target.
import { logUnlessShown } from '@/common/http/failure'
import { notifyFailure } from '@/common/ui/notify/notifyFailure'
import { queryItemDetailsById } from '@/quorixMobile/foundation/api/targetApi'
import { modifyTaskStatus, queryTaskById } from '@/quorixMobile/foundation/api/taskApi'
import { setItemAttrProgress, setItemAttrStatus } from '@/quorixMobile/foundation/api/workAssembleApi'
import type { StatusOption } from '@/quorixMobile/foundation/types/menu'
import { NO_PROGRESS } from '../core/workRef'

/** The initial values for the sheet that changes the status. */
export interface WorkStatusParams {
  type: 'task' | 'target'
  workId: string
  status?: string
  /** The progress in per cent, or `NO_PROGRESS`. */
  process: number
  statusList: StatusOption[]
}

export interface WorkStatus {
  status: string
  /** In per cent, or `NO_PROGRESS`. */
  progress: number
}

/** Loads the current values. `listed` are the values in the list from which the user has opened the sheet. */
export async function loadWorkStatus(
  { type, workId }: WorkStatusParams,
  listed: WorkStatus,
): Promise<WorkStatus> {
  // Every save waits for this request. After 15 seconds without a response, the user can use the sheet again.
  const options = { timeout: 15_000 }
  if (type === 'task') {
    const { data } = await queryTaskById(workId, options)
    return { ...listed, status: data?.taskStatus ?? listed.status }
  }
  const { data } = await queryItemDetailsById(workId, options)
  const { itemStatus = listed.status, itemSpeedProgress = listed.progress } = data?.attr ?? {}
  const progress = Number(itemSpeedProgress)
  // For a target without progress, this response may contain 0.
  const hasProgress = listed.progress !== NO_PROGRESS || progress > 0
  return { status: itemStatus, progress: hasProgress ? progress : NO_PROGRESS }
}

async function saveProgress(itemId: string, itemSpeedProgress: number) {
  const request = { itemId, itemSpeedProgress }
  if (itemSpeedProgress !== NO_PROGRESS) return setItemAttrProgress(request)
  // The server gets the progress with every save, also if the target has none. The user has not entered it then, so no
  // message appears if this request fails.
  return setItemAttrProgress(request, { failsInPlace: true }).catch(logUnlessShown)
}

/** Saves the status. The progress is only saved for a target. The server has no request that changes the progress of a task. */
export async function saveWorkStatus({ type, workId }: WorkStatusParams, { status, progress }: WorkStatus) {
  if (type === 'task') return modifyTaskStatus({ taskId: workId, taskStatus: status })
  try {
    await setItemAttrStatus({ itemId: workId, itemStatus: status })
    await saveProgress(workId, progress)
  } catch (error) {
    // The HTTP client only shows the reason of the failure. For a target, the user also reads what has failed.
    notifyFailure('修改状态失败')
    throw error
  }
}
