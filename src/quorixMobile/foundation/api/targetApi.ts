import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { TargetItemDetails } from '../types/work'

export interface TargetItemBrief {
  businessId: string
  itemId: string
  itemName: string
  menuId: string
  rootItemId: string
  itemPath?: string
}

export const queryItemMasterBriefById = (itemId: string) =>
  businessRequest.get<TargetItemBrief>(address`/target/auth/item/queryItemMasterBriefById/${itemId}`)

export const queryItemDetailsById = (itemId: string) =>
  businessRequest.get<TargetItemDetails | null>(address`/target/auth/item/queryItemDetailsById/${itemId}`)
