import type { Page, Paging } from '@/common/types/envelope'
import { messageCenterClient } from '@/shell/clients'

export interface SessionQuery {
  queryType?: string
  sessionType?: string
}

export const querySessionListByPage = (query: SessionQuery, { pageNum, pageSize }: Paging) =>
  messageCenterClient.post<Page<{ sessionId: string }>>(
    '/message/center/auth/query/session/listByPage',
    query,
    {
      params: { pageNum, pageSize },
    },
  )
