import { confirmAndTrustGateway } from '@/common/http/confirmAndTrustGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * Removes the design of a card if the registry does not confirm the gateway of the card's unit. Otherwise the
 * design would load its data from our own gateway, and show wrong data. The card can still be opened.
 * All gateways are checked with one request.
 */
export const clearDesignsOfUnconfirmedGateways = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmAndTrustGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
