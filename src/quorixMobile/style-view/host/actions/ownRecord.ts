import { whileLoading } from '@/common/ui/loading/loading'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { toDefBusinessDetails } from '../rules/destinations'

/**
 * Returns the step that opens the user's own record, in a menu that contains one record for each member of
 * the unit. The id of this record is the user's `identityId`. `carryOut` executes the step.
 */
export async function toUserDetails(menuId: string, jumpType?: string) {
  const { data } = await whileLoading(() => getMenuMetaById(menuId))
  const businessId = useAppStore().userInfo?.identityId
  return toDefBusinessDetails({ instantRoute: data.instantRoute, businessId, menuId, toMenu: true }, jumpType)
}
