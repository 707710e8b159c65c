import type { Page, Paging } from '@/common/types/envelope'
import { messageCenterClient } from '@/smallModules/clients'

export interface SessionQuery {
  queryType?: string
  sessionType?: string
}

export interface MessageSession {
  sessionId: string
  sessionName?: string
  /** "1" between two people, "2" a group; many others are the system's. */
  sessionType: string
  /** A file id. */
  sessionPhoto?: string
  targetEnterpriseName?: string
  lastestContent?: string
  /** JSON text: what the conversation is about. */
  businessArgs?: string
}

export const querySessionListByPage = (query: SessionQuery, { pageNum, pageSize }: Paging) =>
  messageCenterClient.post<Page<MessageSession> | null>(
    '/message/center/auth/query/session/listByPage',
    query,
    {
      params: { pageNum, pageSize },
    },
  )
