import { openPage } from '@/common/bridge/openPage'
import { VARovaru } from '@/common/bridge/VARovaru'
import { address } from '@/common/http/address'
import { nullWhereUnset } from '@/common/json'
import type { TaskActionItem, TaskMember } from '@/quorixMobile/foundation/types/task'

/** What differs between the places that offer a task's actions. */
export interface TaskActionHost {
  /** Which comes first when an action names a page of its own and also a screen of the shell. */
  prefers: 'page' | 'screen'
  /** "message": opens the chat. Without it the action does nothing. */
  chat?: () => void | Promise<void>
  /** "forward": the members to hand over; nothing when the user has moved on. */
  members?: () => Promise<TaskMember[] | undefined> | TaskMember[]
  /** The user is back from a page, an approval or a delegation, each of which may have changed the task. */
  onReturn?: () => void
}

async function openScreen(kind: string, taskId: string, { chat, members, onReturn }: TaskActionHost) {
  switch (kind) {
    case 'message':
      return chat?.()
    case 'TaskApproval':
    case 'trust':
      return VARovaru.performNativeMethodWithCustomKey(kind, { taskId }, onReturn)
    case 'evaluate':
      return VARovaru.performNativeMethodWithCustomKey(kind, { taskId })
    case 'forward': {
      const taskUserList = await members?.()
      if (!taskUserList) return
      // The shell takes them as the server wrote them.
      return VARovaru.performNativeMethodWithCustomKey(kind, {
        taskId,
        taskUserList: nullWhereUnset(taskUserList),
      })
    }
  }
}

const SCREENS = ['message', 'TaskApproval', 'evaluate', 'forward', 'trust']

/** One of the actions that the task service offers for a task: a page, or a screen of the shell. */
export async function runTaskAction(
  { actionName, actionUrl = '', actionH5LocalKey, actionH5LocalUrl }: Partial<TaskActionItem>,
  taskId: string,
  host: TaskActionHost,
): Promise<void> {
  const hasPage = Boolean(actionH5LocalKey && actionH5LocalUrl)
  const opensScreen = SCREENS.includes(actionUrl) && (host.prefers === 'screen' || !hasPage)
  if (opensScreen) return openScreen(actionUrl, taskId, host)
  if (!hasPage) return
  const localUrl = actionH5LocalUrl + address`/${taskId}`
  const page = { tokenFlag: '0', typeName: actionName, localKey: actionH5LocalKey, localUrl } as const
  openPage('', page, host.onReturn)
}
