// Conversations, on the message gateway. A refusal fails with its bare text.
// Where the caller names the gateway, the token goes along only if that is one of the platform's own.
import { address, joinAddress } from '@/common/http/address'
import { messageRequest } from '../http/clients'

/** The shell's chat takes it whole, with whatever else the server put in. */
export interface BusinessChatSession {
  sessionId: string
  sessionType?: string
  sessionName?: string
  sessionPhoto?: string
  unreadCount?: number
  lastestMessageTime?: string
  lastestContent?: string
}

/** What `getMultiDeviceMessage` answered. */
export type wqspMessageSendAssistantMeta = object

const GROUP_CHATS = 2

export const queryProcessSessionList = () =>
  messageRequest<BusinessChatSession[] | null>({
    url: '/message/process/auth/query/session/list',
    params: { sessionType: GROUP_CHATS },
  })

/** The user's own, to which a scene can be sent. */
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

/** Sends to the user's other devices; answers something once the message went out. */
export const sendAssistant = (message: wqspMessageSendAssistantMeta) =>
  messageRequest({
    method: 'POST',
    url: '/message/process/auth/runtime/sendAssistant',
    data: message,
    creates: true,
  })

export const finishSession = (sessionId: string, gateway: string) =>
  messageRequest({
    method: 'POST',
    url: joinAddress(gateway, address`/message/process/auth/runtime/session/status/finished/${sessionId}`),
  })
