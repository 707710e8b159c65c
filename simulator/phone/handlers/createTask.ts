import type { BusinessTaskRequest } from '@/common/types/native'
import { userOf } from '../shell/session'
import type { WebView } from '../shell/stack'

/** The app's task editor talks to the unit's gateway by itself, as whoever the page works as. */
export async function createTask(view: WebView, request: BusinessTaskRequest, taskTitle: string) {
  const user = await userOf(view)
  const taskType = request.createType === '3' ? '02' : '03'
  const response = await fetch(`${user?.businessGatewayUrl}/board/auth/task/createBoardTask`, {
    method: 'POST',
    headers: { Authorization: user?.token ?? '', 'Content-Type': 'application/json' },
    body: JSON.stringify({ taskTitle, taskType, businessId: request.businessId || undefined }),
  })
  const { status, message } = (await response.json()) as { status: number; message?: string }
  if (status !== 200) throw new Error(message)
}
