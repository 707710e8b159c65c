import { openPage } from '@/common/bridge/openPage'
import { VARovaru } from '@/common/bridge/VARovaru'
import { address } from '@/common/http/address'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { queryUnauthTaskById } from '@/quorixMobile/foundation/api/workAssembleApi'
import type { TaskActionItem } from '@/quorixMobile/foundation/types/task'
import type { WorkTools } from './workAction'

/** One of the actions that the task service offers for a task: a page, or a screen of the shell. */
export async function runTaskAction(
  { actionName, actionUrl, actionH5LocalKey, actionH5LocalUrl }: Partial<TaskActionItem>,
  taskId: string,
  { send, hasMovedOn }: Pick<WorkTools, 'send' | 'hasMovedOn'>,
): Promise<void> {
  if (actionH5LocalKey && actionH5LocalUrl) {
    const localUrl = actionH5LocalUrl + address`/${taskId}`
    return openPage('', { tokenFlag: '0', typeName: actionName, localKey: actionH5LocalKey, localUrl })
  }
  if (actionUrl === 'TaskApproval' || actionUrl === 'evaluate' || actionUrl === 'trust') {
    ignoreSecondTap()
    return VARovaru.performNativeMethodWithCustomKey(actionUrl, { taskId })
  }
  if (actionUrl !== 'forward') return
  const { data } = await send(queryUnauthTaskById(taskId))
  if (hasMovedOn()) return
  ignoreSecondTap()
  VARovaru.performNativeMethodWithCustomKey('forward', { taskId, taskUserList: data?.taskUserList ?? [] })
}
