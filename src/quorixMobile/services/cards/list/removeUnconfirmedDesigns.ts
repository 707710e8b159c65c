import { confirmGateway } from '@/common/http/confirmGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * Removes the design of every card whose unit's gateway is not confirmed. Without that gateway, the design
 * would be filled with data from our own gateway, which would be wrong. The card can still be opened. All
 * gateways are checked with a single request.
 */
export const removeUnconfirmedDesigns = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
