import { VARovaru } from '@/common/bridge/VARovaru'

/**
 * Opens the page of a task in the native app. With an `executionId`, that page shows the approval with this
 * id. `onReturn` is called when the user returns, even if nothing has changed.
 */
export function openTask(taskId: string, onReturn?: () => void, executionId?: string): void {
  VARovaru.pushTaskDetailPage({ type: '1', taskId, ...(executionId && { executionId }) }, () => onReturn?.())
}
