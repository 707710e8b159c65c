import { cancelTopEnterprise, isEnterpriseTop, topEnterprise } from '../../api/addressBookService'
import { organTopping, organToppingCancel, whetherHasTopping } from '../../api/organDirectoryApi'

/**
 * Returns the requests for pinning an organisation or, if `organId` is empty, the unit. The registry stores
 * pinned units, and the gateway of a unit stores its pinned organisations.
 */
export const pinRequests = (gateway: string, enterpriseId: string, organId: string) =>
  organId
    ? {
        ask: () => whetherHasTopping(gateway, organId),
        pin: () => organTopping(gateway, organId),
        unpin: () => organToppingCancel(gateway, organId),
      }
    : {
        ask: () => isEnterpriseTop(enterpriseId),
        pin: () => topEnterprise(enterpriseId),
        unpin: () => cancelTopEnterprise(enterpriseId),
      }
