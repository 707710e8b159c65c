import { joinAddress } from '@/common/http/address'
import { businessClient, domainGatewayClient } from '../clients'

/**
 * The user's data as a member of a unit. When the unit is added to the user's address book, the new entry
 * contains these fields.
 */
export interface UnitIdentityRecord {
  dataSourceName?: string
  organName?: string
  organPath?: string
  [field: string]: unknown
}

/**
 * Links the user's address book to a unit. The response contains the user's memberships in this unit.
 * `gateway` is the address of this unit's server. Pass it if the user has just created or joined the unit. If
 * omitted, the request goes to the unit in which the user is signed in.
 * A failure shows no error message, because the user did not start this request.
 */
export function bindEnterpriseContacts(body: { enterpriseId: string; userId?: string }, gateway?: string) {
  const path = '/basic/auth/user/contacts/enterprise/binding'
  const options = { again: 'same', alertError: false } as const
  return gateway
    ? domainGatewayClient.change<UnitIdentityRecord[] | null>(joinAddress(gateway, path), body, options)
    : businessClient.change<UnitIdentityRecord[] | null>(path, body, options)
}
