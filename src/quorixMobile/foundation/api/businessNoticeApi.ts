import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { RelatedMenuPage } from '../types/record'

/** Returns the first notices of a record or a target: one entry for each menu that contains notices. */
export const queryBusinessNoticePage = (
  route: string,
  query: { menuId: string; relationObjectId: string },
  pageSize = 10,
) =>
  businessRequest.post<RelatedMenuPage[] | null>(address`/erp/${route}/auth/business/notice/page`, query, {
    params: { pageSize },
  })
