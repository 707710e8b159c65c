import type { Page, Paging } from '@/common/types/envelope'
import { messageCenterClient } from '@/smallModules/clients'

export interface SessionQuery {
  queryType?: string
  sessionType?: string
}

export interface MessageSession {
  sessionId: string
  sessionName?: string
  /**
   * "1": a chat between two people. "2": a group chat. Many of the other types contain messages from the
   * system.
   */
  sessionType: string
  /** The file id of the picture, not its address. */
  sessionPhoto?: string
  targetEnterpriseName?: string
  lastestContent?: string
  /** The task or record that the conversation is about, as a JSON text. */
  businessArgs?: string
}

export const querySessionListByPage = (query: SessionQuery, { pageNum, pageSize }: Paging) =>
  messageCenterClient.load<Page<MessageSession> | null>(
    '/message/center/auth/query/session/listByPage',
    query,
    {
      params: { pageNum, pageSize },
    },
  )
