// Opens a chat about a work item in the native app. The native app needs the members of the chat, and a card
// (a short description of the work item that the chat shows).
import { VARovaru } from '@/common/bridge/VARovaru'
import { withNullFieldsRestored, readJsonRecord, nullRestoringReplacer } from '@/common/json'
import { moment } from '@/common/time/moment'
import type { ChatLinkPayload } from '@/common/types/native'
import { toastFailure } from '@/common/ui/toast'
import { getMessageArgs } from '@/quorixMobile/foundation/api/businessApi'
import { getTaskBusinessArgs } from '@/quorixMobile/foundation/api/businessReportApi'
import { queryMessageUserList, queryUnauthTaskById } from '@/quorixMobile/foundation/api/workAssembleApi'
import { SYSTEM_ERROR } from '@/quorixMobile/foundation/http/policy'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { TaskMember } from '@/quorixMobile/foundation/types/task'
import type { WorkRef } from '../core/workRef'
import type { WorkAction } from './workAction'

/**
 * The data that the native app needs to open a chat about a work item: an object for a task, a JSON text for
 * any other work item. Undefined if the server has sent no description of the work item.
 */
type ChatPayload = Promise<ChatLinkPayload | string | undefined>

/**
 * Returns the data for a chat about a task. Returns undefined if the server has sent no valid description of
 * the task.
 */
export async function taskChatPayload(
  taskId: string,
  members: TaskMember[],
  taskItem: ChatLinkPayload['taskItem'],
): Promise<ChatLinkPayload | undefined> {
  const card = readJsonRecord((await getTaskBusinessArgs(taskId)).data)
  if (!card) return undefined
  const userList = withNullFieldsRestored(members).map(
    ({ userId, userTypeName, userName, userPhoto, identityId }) => ({
      userId,
      userTypeName,
      userName,
      userPhoto,
      identityId,
    }),
  )
  return { businessId: '', taskId, businessArgs: JSON.stringify(card), userList, taskItem }
}

async function taskPayload({ workId, title, creator = {} }: WorkRef): ChatPayload {
  const members = (await queryUnauthTaskById(workId)).data?.taskUserList ?? []
  const { identityId, name: createName, date: createDate } = creator
  return taskChatPayload(workId, members, { taskTitle: title, identityId, createName, createDate })
}

async function recordPayload({ businessId }: WorkRef): ChatPayload {
  const card = businessId ? (await getMessageArgs(ANY_ROUTE, businessId)).data : undefined
  if (!card) return undefined
  const { businessArgs, userList } = card
  return JSON.stringify({ businessId, businessArgs, userList }, nullRestoringReplacer)
}

/** Returns the data for a chat about a target, as JSON text. */
export async function targetChatPayload({
  workId,
  title,
}: Pick<WorkRef, 'workId' | 'title'>): Promise<string> {
  const businessArgs = JSON.stringify({
    businessId: workId,
    businessVariablesJson: JSON.stringify({ busId: workId, router: 'msgItemDetails' }),
    linkResourceCode: 'TGT001',
    messageContent: JSON.stringify({
      applicationName: '目标管理',
      briefTitle: title,
      initiatorIdentityId: '',
      initiatorName: '',
      initialTime: moment().format('YYYY-MM-DD HH:mm:ss'),
    }),
  })
  const { data } = await queryMessageUserList(workId)
  return JSON.stringify({ businessId: workId, businessArgs, userList: data ?? [] }, nullRestoringReplacer)
}

const PAYLOADS = { task: taskPayload, record: recordPayload, chat: recordPayload, target: targetChatPayload }

export const chatAbout: WorkAction = async (work, { busyWhile, hasMovedOn }) => {
  if (work.kind === 'unknown') return
  const payload = await busyWhile(PAYLOADS[work.kind](work))
  if (hasMovedOn()) return
  if (!payload) return toastFailure(SYSTEM_ERROR)
  VARovaru.chatWithNativeMethod(payload)
}
