import { whileLoading } from '@/common/ui/loading/loading'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { toDefBusinessDetails } from '../rules/destinations'

/**
 * Returns the step (see `steps.ts`) that opens the user's own record in a menu that lists people. In such a
 * menu, the id of a member's record is the member's `identityId`.
 */
export async function toUserDetails(menuId: string, jumpType?: string) {
  const { data } = await whileLoading(() => getMenuMetaById(menuId))
  const businessId = useAppStore().userInfo?.identityId
  return toDefBusinessDetails({ instantRoute: data.instantRoute, businessId, menuId, toMenu: true }, jumpType)
}
