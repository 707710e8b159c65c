// Requests for a unit's customer service. Also loads the pages that introduce the customer service and the
// unit.
import { address, joinAddress } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get, change } = businessRequest

export interface CustomServiceGroup {
  enterpriseId: string
  customName?: string
  /** If missing, users cannot chat with the customer service. */
  csSessionId?: string
  /** If missing, users cannot call the customer service. */
  customMobile?: string
  messageGatewayUrl?: string
  /** The service hours. The unit can write any text here. */
  customTime?: string
  welcomeMessage?: string
  /** The JSON text of the list of service staff. */
  identityListJson?: string
  /** The id of a file that is stored in the registry. */
  customPhoto?: string
}

/** `data` is empty if the unit has no customer service. */
export const getCustomGroupByEnterpriseId = (enterpriseId: string) =>
  get<CustomServiceGroup | null>(
    address`/basic/auth/customer/group/getCustomGroupByEnterpriseId/${enterpriseId}`,
  )

/** Loads the style page that introduces a unit's customer service. */
export const getCustomCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(address`/basic/auth/style/custom/getCustomCardStyleH5/${enterpriseId}`)

/** Loads the style page that introduces a unit. */
export const getEnterpriseCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(
    address`/basic/auth/style/enterprise/card/getEntepriseCardStyleH5/${enterpriseId}`,
  )

/** Loads the customer service of the signed-in user's unit. `data` is empty if there is none. */
export const getEnterpriseCustomGroup = () =>
  get<CustomServiceGroup | null>('/basic/auth/customer/group/getEnterpriseCustomGroup')

/**
 * Creates or changes a unit's customer service. If `enterpriseId` is missing, a new customer service is
 * created.
 */
export const saveCustomGroup = (group: Partial<CustomServiceGroup>) =>
  change('/basic/auth/customer/group/save', group, { again: group.enterpriseId ? 'same' : 'copies' })

export interface ServiceSessionRequest {
  parentSessionId: string
  /** The id of the unit. */
  businessId: string
  targetSessionName?: string
}

/** Starts a chat with a unit's customer service. Returns the data that the shell needs to open the chat. */
export const createSingleCustomServiceMessageSession = (body: ServiceSessionRequest, gateway: string) =>
  change<object | null>(
    joinAddress(gateway, '/message/process/auth/runtime/createSingleCustomServiceMessageSession'),
    body,
    { again: 'same' },
  )
