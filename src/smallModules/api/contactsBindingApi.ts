import { joinAddress } from '@/common/http/address'
import { businessClient, domainGatewayClient } from '../clients'

/** The user's identity in a unit: the base of the unit's card in the address book. */
export interface UnitIdentityRecord {
  dataSourceName?: string
  organName?: string
  organPath?: string
  [field: string]: unknown
}

/**
 * Binds the user's address book to a unit, which answers with the user's identities in it. A unit that has just been
 * created or joined is asked at its own `gateway`; without one, that of the signed-in unit is.
 */
export function bindEnterpriseContacts(body: { enterpriseId: string; userId?: string }, gateway?: string) {
  const path = '/basic/auth/user/contacts/enterprise/binding'
  return gateway
    ? domainGatewayClient.post<UnitIdentityRecord[] | null>(joinAddress(gateway, path), body)
    : businessClient.post<UnitIdentityRecord[] | null>(path, body)
}
