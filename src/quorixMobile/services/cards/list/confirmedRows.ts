import { confirmGateway } from '@/common/http/confirmGateway'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'
import type { UnitCardRow } from '../personal/types'

/**
 * The rows whose faces may ask their units' gateways. Without its gateway a face is not drawn, since our own would fill
 * it wrongly; the card can be opened all the same. All of them cost one request.
 */
export const withConfirmedGateways = (rows: UnitCardRow[]): Promise<UnitCardRow[]> =>
  Promise.all(
    rows.map(async (row) => {
      if (!row.personalCardId || !row.businessDomainGateway) return row
      const confirmation = await confirmGateway(registryRequest, row.businessDomainGateway)
      return confirmation === 'confirmed' ? row : { ...row, relationCardStyleJson: undefined }
    }),
  )
