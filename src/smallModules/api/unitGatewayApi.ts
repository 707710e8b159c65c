import { createOrganApi } from '@/common/org/organApi'
import { businessClient, domainGatewayClient } from '../clients'
import { ensureGateway } from '../ensureGateway'

/** Requests for the organisations, members and posts of the unit in which the user is signed in. */
export const organApi = createOrganApi(businessClient)

/**
 * Returns the requests of `organApi` for any unit. They are sent to the gateway of that unit. The gateway of
 * the user's own unit has no data about other units, and some users have no unit yet.
 * `gateway` may come from a URL, which anyone can write. So the registry must first confirm that the gateway
 * belongs to the unit. If the registry does not confirm this, the function rejects.
 */
export async function organApiAt(gateway: string, enterpriseId: string) {
  await ensureGateway(gateway, enterpriseId)
  return createOrganApi(domainGatewayClient, gateway)
}
