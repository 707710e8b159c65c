import type { BusinessTaskRequest } from '@/common/types/native'
import type { WebView } from '../shell/stack'
import { postToUnit } from './postToUnit'

export function createTask(view: WebView, request: BusinessTaskRequest, taskTitle: string) {
  const taskType = request.createType === '3' ? '02' : '03'
  const businessId = request.businessId || undefined
  return postToUnit(view, '/board/auth/task/createBoardTask', { taskTitle, taskType, businessId })
}
