import { verifyAndTrustGateway } from '@/common/http/verifyAndTrustGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * Removes the designs of cards that would show wrong data. A design loads its data from the gateway of the
 * card's unit. If the registry does not confirm this gateway, the design would use our own gateway instead.
 * Cards without a design can still be opened.
 * All gateways are checked with one request.
 */
export const clearDesignsOfUnconfirmedGateways = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await verifyAndTrustGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
