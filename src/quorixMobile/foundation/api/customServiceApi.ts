// Requests for a unit's customer service, and for the pages that present the service and the unit.
import { address, joinAddress } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get, post } = businessRequest

export interface CustomServiceGroup {
  enterpriseId: string
  customName?: string
  /** If missing, the unit has no online service. */
  csSessionId?: string
  /** If missing, the unit has no phone service. */
  customMobile?: string
  messageGatewayUrl?: string
  /** The service hours, as a text that the unit has written. */
  customTime?: string
  welcomeMessage?: string
  /** The JSON text of the list of service staff. */
  identityListJson?: string
  /** The id of a file in the registry's storage. */
  customPhoto?: string
}

/** `data` is empty if the unit has no customer service. */
export const getCustomGroupByEnterpriseId = (enterpriseId: string) =>
  get<CustomServiceGroup | null>(
    address`/basic/auth/customer/group/getCustomGroupByEnterpriseId/${enterpriseId}`,
  )

/** Loads the style page that presents a unit's customer service. */
export const getCustomCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(address`/basic/auth/style/custom/getCustomCardStyleH5/${enterpriseId}`)

/** Loads the style page that presents a unit. */
export const getEnterpriseCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(
    address`/basic/auth/style/enterprise/card/getEntepriseCardStyleH5/${enterpriseId}`,
  )

/** Loads the customer service of the signed-in user's unit. `data` is empty if there is none. */
export const getEnterpriseCustomGroup = () =>
  get<CustomServiceGroup | null>('/basic/auth/customer/group/getEnterpriseCustomGroup')

/** Creates or changes a unit's customer service. A new one has no `enterpriseId` yet. */
export const saveCustomGroup = (group: Partial<CustomServiceGroup>) =>
  post('/basic/auth/customer/group/save', group, { creates: !group.enterpriseId })

export interface ServiceSessionRequest {
  parentSessionId: string
  /** The id of the unit. */
  businessId: string
  targetSessionName?: string
}

/**
 * Starts a conversation with a unit's customer service. Returns it in the format that the shell's chat needs.
 */
export const createSingleCustomServiceMessageSession = (body: ServiceSessionRequest, gateway: string) =>
  post<object | null>(
    joinAddress(gateway, '/message/process/auth/runtime/createSingleCustomServiceMessageSession'),
    body,
  )
