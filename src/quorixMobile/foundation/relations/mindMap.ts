import { VARovaru } from '@/common/bridge/VARovaru'
import { withQuery } from '@/common/http/address'
import type { NextPageRequest } from '@/common/types/pages'

export interface TargetMindQuery {
  businessId?: string
  businessName?: string
  menuId?: string
  instantRoute?: string
  /** The item to bring into view. */
  anchorPointId?: string
  rootItemId?: string
}

/** Opens the mind map of a record's targets in a web view of its own. */
export function openTargetMind(query: TargetMindQuery): void {
  const localUrl = withQuery('index.html#/target/mind', query)
  const request: NextPageRequest = { tokenFlag: '1', targetType: '0', localKey: 'quorixMobile', localUrl }
  VARovaru.pushNextPage(JSON.stringify(request))
}
