import { openPage } from '@/common/bridge/openPage'
import { VARovaru } from '@/common/bridge/VARovaru'
import { address } from '@/common/http/address'
import { withNullFieldsRestored } from '@/common/json'
import type { TaskActionItem, TaskMember } from '@/quorixMobile/foundation/types/task'

/**
 * What `runTaskAction` needs from the component that shows a task's actions. Several components show these
 * actions, and each of them provides its own functions and settings.
 */
export interface TaskActionHost {
  /** What opens if an action has both a web page and a screen in the native app. */
  prefers: 'webPage' | 'nativeScreen'
  /** Opens the chat for the action "message". If omitted, this action does nothing. */
  chat?: () => void | Promise<void>
  /**
   * Returns the task's members for the action "forward". If the result is undefined, nothing opens. Return
   * undefined if the user has done something else while the members were loading, for example left the page.
   */
  members?: () => Promise<TaskMember[] | undefined> | TaskMember[]
  /**
   * Called when the user comes back from a web page, an approval or a delegation, because the task may have
   * changed there.
   */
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
      // The native app expects the members as the server has sent them, with null for unset fields.
      return VARovaru.performNativeMethodWithCustomKey(kind, {
        taskId,
        taskUserList: withNullFieldsRestored(taskUserList),
      })
    }
  }
}

const SCREENS = ['message', 'TaskApproval', 'evaluate', 'forward', 'trust']

/**
 * Runs one of the actions that the server offers for a task. It opens a web page or a screen of the native
 * app.
 */
export async function runTaskAction(
  { actionName, actionUrl = '', actionH5LocalKey, actionH5LocalUrl }: Partial<TaskActionItem>,
  taskId: string,
  host: TaskActionHost,
): Promise<void> {
  const hasPage = Boolean(actionH5LocalKey && actionH5LocalUrl)
  const opensScreen = SCREENS.includes(actionUrl) && (host.prefers === 'nativeScreen' || !hasPage)
  if (opensScreen) return openScreen(actionUrl, taskId, host)
  if (!hasPage) return
  const localUrl = actionH5LocalUrl + address`/${taskId}`
  const page = { tokenFlag: '0', typeName: actionName, localKey: actionH5LocalKey, localUrl } as const
  openPage('', page, host.onReturn)
}
