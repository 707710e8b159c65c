import { createOrganApi } from '@/common/org/organApi'
import { businessClient, domainGatewayClient } from '../clients'
import { ensureGateway } from '../ensureGateway'

/** Organisations, members and posts of the signed-in unit. */
export const organApi = createOrganApi(businessClient)

/**
 * The same at the gateway of any unit: the user may have none of their own, and it knows nothing of others. The
 * gateway may stand in an address, so it fails unless the registry knows it as the unit's.
 */
export async function organApiAt(gateway: string, enterpriseId: string) {
  await ensureGateway(gateway, enterpriseId)
  return createOrganApi(domainGatewayClient, gateway)
}
