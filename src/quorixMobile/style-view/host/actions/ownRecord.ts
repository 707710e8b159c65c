import { whileLoading } from '@/common/ui/loading/loading'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { toDefBusinessDetails } from '../rules/destinations'

/**
 * Returns the step that opens the user's own record. (`carryOut` runs this step.) The menu contains one
 * record for each member of the unit. The id of each record is the member's `identityId`.
 */
export async function toUserDetails(menuId: string, jumpType?: string) {
  const { data } = await whileLoading(() => getMenuMetaById(menuId))
  const businessId = useAppStore().userInfo?.identityId
  return toDefBusinessDetails({ instantRoute: data.instantRoute, businessId, menuId, toMenu: true }, jumpType)
}
