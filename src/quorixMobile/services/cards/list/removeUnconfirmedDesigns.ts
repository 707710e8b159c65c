import { confirmGateway } from '@/common/http/confirmGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * The design of a card shows data from the gateway of the card's unit. If the registry does not confirm this
 * gateway, the design is removed. Otherwise it would show wrong data from our own gateway. The user can still
 * open the card. All gateways are checked with a single request.
 */
export const removeUnconfirmedDesigns = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
