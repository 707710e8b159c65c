import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'

export interface TargetItemBrief {
  businessId: string
  itemId: string
  itemName: string
  menuId: string
  rootItemId: string
}

export const queryItemMasterBriefById = (itemId: string) =>
  businessRequest.get<TargetItemBrief>(address`/target/auth/item/queryItemMasterBriefById/${itemId}`)
