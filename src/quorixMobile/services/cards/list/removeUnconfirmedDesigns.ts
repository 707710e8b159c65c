import { confirmGateway } from '@/common/http/confirmGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * Removes the design of a card if the registry does not confirm the gateway of the card's unit. The data in
 * the design comes from this gateway. Without a confirmed gateway, the data would be loaded from our own
 * gateway and would be wrong. The card can still be opened. One request checks all gateways.
 */
export const removeUnconfirmedDesigns = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
