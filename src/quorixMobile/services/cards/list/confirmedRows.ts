import { confirmGateway } from '@/common/http/confirmGateway'
import { TransportFailure } from '@/common/http/failure'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * The rows whose faces may ask their units' gateways: one that the registry does not confirm is left out. All of them
 * cost one request. Without its answer the load fails, since our own gateway would fill the faces wrongly.
 */
export const withConfirmedGateways = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmGateway(registryRequest, row.businessDomainGateway)
      if (confirmation === 'unknown')
        throw new TransportFailure('network', 'The gateways of the cards could not be confirmed.')
      return confirmation === 'confirmed' ? row : { ...row, businessDomainGateway: '' }
    }),
  )
