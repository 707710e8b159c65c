import { whileLoading } from '@/common/ui/loading/loading'
import { getMenuMetaById } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useAppStore } from '@/quorixMobile/foundation/store/appStore'
import { toDefBusinessDetails } from '../rules/destinations'

/** In a menu of people, a member's record has the id of their identity. */
export async function toUserDetails(menuId: string, jumpType?: string) {
  const { data } = await whileLoading(() => getMenuMetaById(menuId))
  const businessId = useAppStore().userInfo?.identityId
  return toDefBusinessDetails({ instantRoute: data.instantRoute, businessId, menuId, toMenu: true }, jumpType)
}
