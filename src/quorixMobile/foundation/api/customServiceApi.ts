// A unit's customer service: who answers, and the pages that present it and the unit itself.
import { address, joinAddress } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get, post } = businessRequest

export interface CustomServiceGroup {
  enterpriseId: string
  customName?: string
  /** Without it the unit has no online service. */
  csSessionId?: string
  /** Without it the unit has no phone service. */
  customMobile?: string
  messageGatewayUrl?: string
  /** When it answers, in the unit's own words. */
  customTime?: string
  welcomeMessage?: string
  /** JSON text of the list of its staff. */
  identityListJson?: string
  /** A file id on the registry. */
  customPhoto?: string
}

/** Answers nothing when the unit has no customer service. */
export const getCustomGroupByEnterpriseId = (enterpriseId: string) =>
  get<CustomServiceGroup | null>(
    address`/basic/auth/customer/group/getCustomGroupByEnterpriseId/${enterpriseId}`,
  )

export const getCustomCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(address`/basic/auth/style/custom/getCustomCardStyleH5/${enterpriseId}`)

export const getEnterpriseCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(
    address`/basic/auth/style/enterprise/card/getEntepriseCardStyleH5/${enterpriseId}`,
  )

/** That of the signed-in user's unit; nothing when there is none. */
export const getEnterpriseCustomGroup = () =>
  get<CustomServiceGroup | null>('/basic/auth/customer/group/getEnterpriseCustomGroup')

/** A new one belongs to no unit yet. */
export const saveCustomGroup = (group: Partial<CustomServiceGroup>) =>
  post('/basic/auth/customer/group/save', group, { creates: !group.enterpriseId })

export interface ServiceSessionRequest {
  parentSessionId: string
  /** The unit. */
  businessId: string
  targetSessionName?: string
}

/** Answers the conversation as the shell's chat takes it. */
export const createSingleCustomServiceMessageSession = (body: ServiceSessionRequest, gateway: string) =>
  post<object | null>(
    joinAddress(gateway, '/message/process/auth/runtime/createSingleCustomServiceMessageSession'),
    body,
  )
