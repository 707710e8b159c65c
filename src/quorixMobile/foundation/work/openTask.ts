import { VARovaru } from '@/common/bridge/VARovaru'

/**
 * Opens a task in the native app. If `executionId` is set, the native app shows the approval with this id.
 * `onReturn` is called when the user returns, even if nothing has changed.
 */
export function openTask(taskId: string, onReturn?: () => void, executionId?: string): void {
  VARovaru.pushTaskDetailPage({ type: '1', taskId, ...(executionId && { executionId }) }, () => onReturn?.())
}
