import { VARovaru } from '@/common/bridge/VARovaru'
import { readJsonRecord } from '@/common/json'
import type { ChatLinkPayload } from '@/common/types/native'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { toastFailure } from '@/common/ui/toast'
import { getBusinessArgs, getMessageArgs } from '../../api/businessApi'
import { SYSTEM_ERROR } from '../../http/policy'
import { ANY_ROUTE } from '../../types/record'
import type { Action } from '../action'
import type { RecordTarget } from '../recordTarget'

type ChatArgs = Pick<ChatLinkPayload, 'businessArgs' | 'userList'>

/** Nothing when the server's card is unreadable. */
export async function servedChatArgs(route: string, id: string): Promise<ChatArgs | undefined> {
  const { data } = await getBusinessArgs(route, id)
  const args = readJsonRecord<Record<string, unknown> & Pick<ChatArgs, 'userList'>>(data)
  if (!args) return undefined
  const { businessVariablesJson, linkResourceCode, messageContent, userList } = args
  return {
    businessArgs: JSON.stringify({ businessVariablesJson, linkResourceCode, messageContent }),
    userList,
  }
}

// The backend has two operations for the same thing, and each view has its own.
const chatArgsOf = async ({ place, route, record }: RecordTarget): Promise<ChatArgs | undefined> =>
  place === 'detail' ? (await getMessageArgs(ANY_ROUTE, record.id)).data : servedChatArgs(route, record.id)

export const openChat: Action = async ({ target, send, hasMovedOn }) => {
  const args = await send(chatArgsOf(target))
  if (hasMovedOn()) return
  if (!args) return toastFailure(SYSTEM_ERROR)
  const { businessArgs, userList } = args
  const link: ChatLinkPayload = { businessId: target.record.id, businessArgs, userList }
  ignoreSecondTap()
  VARovaru.chatWithNativeMethod(JSON.stringify(link), () => {})
}
