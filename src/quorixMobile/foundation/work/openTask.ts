import { VARovaru } from '@/common/bridge/VARovaru'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'

/**
 * Opens the shell's task detail, which reports that the user is back but not whether anything changed.
 * With an `executionId` it shows that approval.
 */
export function openTask(taskId: string, onReturn?: () => void, executionId?: string): void {
  ignoreSecondTap()
  VARovaru.pushTaskDetailPage({ type: '1', taskId, ...(executionId && { executionId }) }, () => onReturn?.())
}
