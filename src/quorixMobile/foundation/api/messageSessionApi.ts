// Requests for chats. Most of them are sent to the message gateway. Some functions have a parameter for
// another gateway. The user's token is only sent to gateways of the platform.
import { address, joinAddress } from '@/common/http/address'
import { messageRequest } from '../http/clients'

/** A chat. The shell needs the whole object to open it, including fields that are not listed here. */
export interface BusinessChatSession {
  sessionId: string
  sessionType?: string
  sessionName?: string
  sessionPhoto?: string
  unreadCount?: number
  lastestMessageTime?: string
  lastestContent?: string
}

/** A message with which the user can open a record on another device. `getMultiDeviceMessage` returns it. */
export type wqspMessageSendAssistantMeta = object

const GROUP_CHATS = 2

/** Returns the user's group chats, so that the user can share a record with one of them. */
export const queryProcessSessionList = () =>
  messageRequest<BusinessChatSession[] | null>({
    url: '/message/process/auth/query/session/list',
    params: { sessionType: GROUP_CHATS },
  })

/** Returns the user's group chats, so that the user can send a scene to one of them. */
export const queryGroupChats = () =>
  messageRequest<BusinessChatSession[] | null>({
    method: 'POST',
    url: '/message/center/auth/query/session/list',
    data: { sessionType: GROUP_CHATS },
  })

export const queryBusinessSessionList = (businessId: string) =>
  messageRequest<BusinessChatSession[] | null>({
    url: address`/message/center/auth/query/session/list/business/${businessId}`,
  })

export const getUserSession = (gateway: string, userSessionId: string) =>
  messageRequest<BusinessChatSession | null>({
    url: joinAddress(gateway, address`/message/center/auth/query/session/getUserSession/${userSessionId}`),
  })

/** Sends a message to the user's other devices. If that succeeds, the response is not empty. */
export const sendAssistant = (message: wqspMessageSendAssistantMeta) =>
  messageRequest({
    method: 'POST',
    url: '/message/process/auth/runtime/sendAssistant',
    data: message,
    again: 'copies',
  })

export const finishSession = (sessionId: string, gateway: string) =>
  messageRequest({
    method: 'POST',
    url: joinAddress(gateway, address`/message/process/auth/runtime/session/status/finished/${sessionId}`),
    again: 'refused',
  })
