import { createOrganApi } from '@/common/org/organApi'
import { businessClient, domainGatewayClient } from '../clients'

/** Organisations, members and posts of the signed-in unit. */
export const organApi = createOrganApi(businessClient)

/**
 * The same at the gateway of any unit: the user may have none of their own, and it knows nothing of others. Only a
 * trusted gateway gets the token (see `confirmGateway`).
 */
export const organApiAt = (gateway: string) => createOrganApi(domainGatewayClient, gateway)
