import { createOrganApi } from '@/common/org/organApi'
import { businessClient, domainGatewayClient } from '../clients'
import { ensureGateway } from '../ensureGateway'

/** Requests for the organisations, members and posts of the unit in which the user is signed in. */
export const organApi = createOrganApi(businessClient)

/**
 * Returns the same requests as `organApi`, but for any unit, at the gateway of that unit. The gateway of the
 * user's own unit does not know other units, and the user may not have a unit.
 * `gateway` may come from a page address, which anyone can write. So this fails if the registry does not
 * confirm that the gateway belongs to the unit.
 */
export async function organApiAt(gateway: string, enterpriseId: string) {
  await ensureGateway(gateway, enterpriseId)
  return createOrganApi(domainGatewayClient, gateway)
}
