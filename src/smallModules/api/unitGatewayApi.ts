import { createOrganApi } from '@/common/org/organApi'
import { businessClient, domainGatewayClient } from '../clients'
import { verifyGatewayOrThrow } from '../verifyGatewayOrThrow'

/** Requests for the organisations, members and posts of the unit in which the user is signed in. */
export const organApi = createOrganApi(businessClient)

/**
 * Returns the same functions as `organApi`, but for any unit. The requests go to `gateway`, the server of
 * that unit, because the server of the user's own unit has no data about other units.
 * Throws if the registry does not confirm that `gateway` belongs to the unit. This check is necessary because
 * `gateway` may come from a link that an attacker has written.
 */
export async function organApiAt(
  gateway: string,
  enterpriseId: string,
): Promise<ReturnType<typeof createOrganApi>> {
  await verifyGatewayOrThrow(gateway, enterpriseId)
  return createOrganApi(domainGatewayClient, gateway)
}
