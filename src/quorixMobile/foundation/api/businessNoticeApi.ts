import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { RelatedMenuPage } from '../types/record'

/**
 * Returns the notices of a record or a target (a goal). The notices may belong to several menus (types of
 * records). The result has one entry for each of these menus, with the first page of its notices.
 */
export const queryBusinessNoticePage = (
  route: string,
  query: { menuId: string; relationObjectId: string },
  pageSize = 10,
) =>
  businessRequest.load<RelatedMenuPage[] | null>(address`/erp/${route}/auth/business/notice/page`, query, {
    params: { pageSize },
  })
