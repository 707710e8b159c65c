import { VARovaru } from '@/common/bridge/VARovaru'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'

/** Opens the shell's task detail, which reports that the user is back but not whether anything changed. */
export function openTask(taskId: string, onReturn?: () => void): void {
  ignoreSecondTap()
  VARovaru.pushTaskDetailPage({ type: '1', taskId }, () => onReturn?.())
}
