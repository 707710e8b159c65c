import { queryItemMasterBriefById } from '../api/targetApi'
import { openTargetMind } from './mindMap'

export async function openTargetItem(id: string): Promise<void> {
  const { businessId, itemName, itemId, menuId, rootItemId } = (await queryItemMasterBriefById(id)).data
  openTargetMind({ businessId, businessName: itemName, anchorPointId: itemId, menuId, rootItemId })
}
