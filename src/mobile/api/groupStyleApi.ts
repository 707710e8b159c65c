import { address } from '@/common/http/address'
import { businessClient, messageCenterClient } from '@/smallModules/clients'

/** A template for the home page of a chat group. */
export interface GroupStyleTemplate {
  styleId: string
  styleName?: string
  styleDesc?: string
  /** The file id of the icon, not its address. */
  styleIcon?: string
}

/** Loads the templates for the home page of a chat group. */
export const getGroupMobileStyleList = (enterpriseId: string) =>
  businessClient.get<GroupStyleTemplate[] | null>(
    address`/basic/auth/style/getGroupMobileStyleList/${enterpriseId}`,
  )
/**
 * Changes the template of a chat group's home page. If `data` is empty, the change has failed and the group
 * keeps its old template.
 */
export const modifyGroupStyle = (body: { groupId?: string; groupStyleId: string }) =>
  messageCenterClient.change('/message/process/auth/group/runtime/modifyGroupStyle', body, {
    again: 'same',
  })
