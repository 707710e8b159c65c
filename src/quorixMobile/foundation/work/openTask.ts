import { VARovaru } from '@/common/bridge/VARovaru'

/**
 * Opens the shell's task detail, which reports that the user is back but not whether anything changed.
 * With an `executionId` it shows that approval.
 */
export function openTask(taskId: string, onReturn?: () => void, executionId?: string): void {
  VARovaru.pushTaskDetailPage({ type: '1', taskId, ...(executionId && { executionId }) }, () => onReturn?.())
}
