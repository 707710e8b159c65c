import { joinAddress } from '@/common/http/address'
import { businessClient, domainGatewayClient } from '../clients'

/** The user's identity in a unit. The unit's card in the address book is created from it. */
export interface UnitIdentityRecord {
  dataSourceName?: string
  organName?: string
  organPath?: string
  [field: string]: unknown
}

/**
 * Connects the user's address book to a unit. The response contains the user's identities in this unit. If
 * the unit was just created or joined, pass its own `gateway`. Without `gateway`, the request goes to the
 * gateway of the unit in which the user is signed in.
 */
export function bindEnterpriseContacts(body: { enterpriseId: string; userId?: string }, gateway?: string) {
  const path = '/basic/auth/user/contacts/enterprise/binding'
  return gateway
    ? domainGatewayClient.post<UnitIdentityRecord[] | null>(joinAddress(gateway, path), body)
    : businessClient.post<UnitIdentityRecord[] | null>(path, body)
}
