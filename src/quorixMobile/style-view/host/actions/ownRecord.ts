import { whileLoading } from '@/common/ui/loading/loading'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { toDefBusinessDetails } from '../rules/destinations'

/**
 * Some menus contain one record for each member of the unit. Returns the step (see `steps.ts`) that opens the
 * user's own record in such a menu. The id of this record is the user's `identityId`.
 */
export async function toUserDetails(menuId: string, jumpType?: string) {
  const { data } = await whileLoading(() => getMenuMetaById(menuId))
  const businessId = useAppStore().userInfo?.identityId
  return toDefBusinessDetails({ instantRoute: data.instantRoute, businessId, menuId, toMenu: true }, jumpType)
}
