import { jumpToWebPage } from '@/smallModules/nativeHelper'
import { useSending } from '@/smallModules/responses'
import { getBusinessUnit } from '../../api/organDirectoryApi'
import { openOrganRecord } from '../../shared/mainPages'
import { sendToConfirmedGateway } from '../shared/unitGateway'

interface UnitPlace {
  enterpriseId: string
  enterpriseName: string
  gateway: string
}

/**
 * Returns a function that opens the record of an organisation. If the organisation has no record, a simple
 * page with its details opens instead.
 */
export function useOrganRecordOpener({ enterpriseId, enterpriseName, gateway }: UnitPlace) {
  const { ask } = useSending()

  return function openOrgan({ id: organId, name: organName }: { id: string; name: string }) {
    const openCard = () =>
      jumpToWebPage('/organdetail', {
        enterpriseId,
        enterpriseName,
        organId,
        organName,
        businessDomainGateway: gateway,
      })
    return ask(
      () => sendToConfirmedGateway(gateway, enterpriseId, (address) => getBusinessUnit(address, organId)),
      ({ status, data }) =>
        status === 200 && data?.businessId ? openOrganRecord(data, enterpriseId) : openCard(),
      openCard,
    )
  }
}
