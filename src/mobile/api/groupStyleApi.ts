import { address, joinAddress } from '@/common/http/address'
import { businessClient } from '@/smallModules/clients'

/** What a chat group can show as its home page. */
export interface GroupStyleTemplate {
  styleId: string
  styleName?: string
  styleDesc?: string
  /** A file id. */
  styleIcon?: string
}

export const getGroupMobileStyleList = (gateway: string, enterpriseId: string) =>
  businessClient.get<GroupStyleTemplate[] | null>(
    joinAddress(gateway, address`/basic/auth/style/getGroupMobileStyleList/${enterpriseId}`),
  )
/** `data` is empty when the group keeps its template. */
export const modifyGroupStyle = (gateway: string, body: { groupId?: string; groupStyleId: string }) =>
  businessClient.post(joinAddress(gateway, '/message/process/auth/group/runtime/modifyGroupStyle'), body)
