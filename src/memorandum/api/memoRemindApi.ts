import type { Page, Paging } from '@/common/types/envelope'
import type { RemindType } from '../core/record'
import { memoRequest } from './clients'

export const memoRemindApi = {
  getRemindTypeList: (paging: Paging = { pageNum: 1, pageSize: 10 }) =>
    memoRequest.get<Page<RemindType> | null>('/memorandum/auth/remindtype/list', paging),
  /** The server's time, as "YYYY-MM-DD HH:mm:ss". */
  getSysDate: () => memoRequest.get<string>('/memorandum/auth/app/memorandum/getSysDate'),
}
