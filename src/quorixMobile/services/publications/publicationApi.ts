import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '@/quorixMobile/foundation/http/clients'

export interface PublishBasicRecord {
  publishId: string
  publishTitle?: string
  /** The publisher's name. */
  publishUser?: string
  publishTime?: string
  publishContentBrief?: string
  /** The content of the publication, as HTML. */
  publishH5Content?: string
  /** Further fields, as JSON text. */
  extendsJson?: string
  /** A list of `PublishAttachmentItem`, as JSON text. */
  publishAttachment?: string
}

export interface PublishAttachmentItem {
  name?: string
  id?: string
  url?: string
}

export interface PublishListQuery extends Paging {
  menuId: string
  searchKeyword?: string
  bulletinTitle?: string
}

export const queryPublishBasicListPage = (route: string, query: PublishListQuery) =>
  businessRequest.get<Page<PublishBasicRecord> | null>(
    address`/erp/${route}/auth/publish/log/queryPublishBasicListPage`,
    query,
  )

export const getPublishBasicDtailsById = (route: string, publishId: string) =>
  businessRequest.get<PublishBasicRecord | null>(
    address`/erp/${route}/auth/publish/log/getPublishBasicDtailsById/h5/${publishId}`,
  )
