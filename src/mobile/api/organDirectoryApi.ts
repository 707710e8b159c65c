// Requests for the organisations of a unit. `gateway` is the gateway of that unit. It must be trusted,
// otherwise the request is not sent and fails: see `verifyAndTrustGateway`.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient } from '@/smallModules/clients'

export interface OrganBusinessDetails {
  organId: string
  organName: string
  organType?: string
  organTypeName?: string
  /** The names from the unit down to the parent organisation, joined by "/". */
  organPath?: string
  /** The rows that the page of the organisation shows, in this order. */
  columnList?: { label: string; value: string }[]
}

/** The record that belongs to an organisation, for example with the details of a department. */
export interface BusinessUnitLink {
  /** The style page that shows the record. If missing, the usual detail page shows it. */
  styleId?: string
  instantRoute: string
  menuId?: string
  businessId: string
}

/** Loads the details of an organisation. For the unit itself, pass the unit's id as `organId`. */
export const getOrganBusinessDetails = (gateway: string, organId: string) =>
  domainGatewayClient.get<OrganBusinessDetails | null>(
    joinAddress(gateway, address`/basic/auth/user/organ/getOrganBusinessDetails/${organId}`),
  )
/**
 * Loads the record that belongs to an organisation. If there is none, `data` is null, or the server rejects the
 * request.
 */
export const getBusinessUnit = (gateway: string, organId: string) =>
  domainGatewayClient.get<BusinessUnitLink | null>(
    joinAddress(gateway, address`/basic/auth/user/organ/getBusinessUnit/${organId}`),
    undefined,
    { errorNext: true },
  )

export const whetherHasTopping = (gateway: string, organId: string) =>
  domainGatewayClient.load<boolean>(
    joinAddress(gateway, address`/basic/auth/user/organ/whetherHasTopping/${organId}`),
  )
export const organTopping = (gateway: string, organId: string) =>
  domainGatewayClient.change(
    joinAddress(gateway, address`/basic/auth/user/organ/topping/${organId}`),
    undefined,
    { again: 'same' },
  )
export const organToppingCancel = (gateway: string, organId: string) =>
  domainGatewayClient.change(
    joinAddress(gateway, address`/basic/auth/user/organ/toppingCancel/${organId}`),
    undefined,
    { again: 'same' },
  )
