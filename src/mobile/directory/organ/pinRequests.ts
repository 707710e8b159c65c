import { cancelTopEnterprise, isEnterpriseTop, topEnterprise } from '../../api/addressBookService'
import { organTopping, organToppingCancel, whetherHasTopping } from '../../api/organDirectoryApi'

/** Units are pinned at the registry, organisations at their unit's gateway. */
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
