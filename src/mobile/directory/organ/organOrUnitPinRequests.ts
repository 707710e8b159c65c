import { cancelTopEnterprise, isEnterpriseTop, topEnterprise } from '../../api/addressBookService'
import { organTopping, organToppingCancel, whetherHasTopping } from '../../api/organDirectoryApi'

/**
 * Returns the requests that pin and unpin an organisation, and check whether it is pinned. If `organId` is
 * empty, the requests are for the unit itself. Pinned units are stored in the registry, pinned organisations
 * on the gateway of their unit.
 */
export const organOrUnitPinRequests = (gateway: string, enterpriseId: string, organId: string) =>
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
