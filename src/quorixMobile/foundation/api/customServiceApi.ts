// A unit's customer service: who answers, and the page that presents it.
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
}

/** Answers nothing when the unit has no customer service. */
export const getCustomGroupByEnterpriseId = (enterpriseId: string) =>
  get<CustomServiceGroup | null>(
    address`/basic/auth/customer/group/getCustomGroupByEnterpriseId/${enterpriseId}`,
  )

export const getCustomCardStyleH5 = (enterpriseId: string) =>
  get<{ h5StyleStr?: string } | null>(address`/basic/auth/style/custom/getCustomCardStyleH5/${enterpriseId}`)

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
