// A `gateway` is that of a unit. It gets the token only once it is trusted: see `confirmGateway`.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient } from '@/smallModules/clients'

export interface OrganBusinessDetails {
  organId: string
  organName: string
  organType?: string
  organTypeName?: string
  /** The names from the unit down to the parent, joined by "/". */
  organPath?: string
  /** The rows to show, in order. */
  columnList?: { label: string; value: string }[]
}

/** The record behind an organisation. */
export interface BusinessUnitLink {
  /** The style page that shows the record, if it has one. */
  styleId?: string
  instantRoute: string
  menuId?: string
  businessId: string
}

/** A unit's id stands for the unit itself. */
export const getOrganBusinessDetails = (gateway: string, organId: string) =>
  domainGatewayClient.get<OrganBusinessDetails | null>(
    joinAddress(gateway, address`/basic/auth/user/organ/getOrganBusinessDetails/${organId}`),
  )
/** Not every organisation has a record: then `data` is null. */
export const getBusinessUnit = (gateway: string, organId: string) =>
  domainGatewayClient.get<BusinessUnitLink | null>(
    joinAddress(gateway, address`/basic/auth/user/organ/getBusinessUnit/${organId}`),
  )

export const whetherHasTopping = (gateway: string, organId: string) =>
  domainGatewayClient.post<boolean>(
    joinAddress(gateway, address`/basic/auth/user/organ/whetherHasTopping/${organId}`),
  )
export const organTopping = (gateway: string, organId: string) =>
  domainGatewayClient.post(joinAddress(gateway, address`/basic/auth/user/organ/topping/${organId}`))
export const organToppingCancel = (gateway: string, organId: string) =>
  domainGatewayClient.post(joinAddress(gateway, address`/basic/auth/user/organ/toppingCancel/${organId}`))
