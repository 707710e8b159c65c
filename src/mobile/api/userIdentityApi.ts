// A `gateway` is that of a unit. It gets the token only once it is trusted: see `confirmGateway`.
import { address } from '@/common/http/address'
import { domainGatewayClient, registryClient } from '@/shell/clients'

export type Flag = '0' | '1'

export interface UserDetails {
  realName?: string
  /** A file id on the registry. */
  userPhoto?: string
  /** "1" male, "0" female. */
  userSex?: Flag
  mobile?: string
  email?: string
  /** "1": a unit that the user visits as a guest may collect their personal data. */
  informationStrategy?: Flag
}

export type UserChange = Omit<UserDetails, 'mobile' | 'email'>

export interface UnitDetails {
  enterpriseId: string
  enterpriseName?: string
  enterpriseCategoryName?: string
  enterpriseScaleName?: string
  enterpriseAddress?: string
  businessDomainGateway?: string
}

export interface UnitIdentity {
  organName?: string
  postTypeName?: string
  postName?: string
}

export const getUserDetailsByUserId = (userId: string | undefined) =>
  registryClient.post<UserDetails | null>(address`/registry/auth/registry/getUserDetailsByUserId/${userId}`)
export const modifyUser = (fields: UserChange) =>
  registryClient.post('/registry/auth/registry/user/modify', fields)

export const queryMyEnterpriseDetailsList = () =>
  registryClient.get<UnitDetails[] | null>('/registry/auth/user/enterprise/queryMyEnterpriseDetailsList')
export const queryEnterpriseDetailsById = (enterpriseId: string) =>
  registryClient.get<UnitDetails | null>(
    address`/registry/auth/user/enterprise/queryEnterpriseDetailsById/${enterpriseId}`,
  )
export const queryEnterpriseIdentityList = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<UnitIdentity[] | null>(
    gateway + address`/basic/auth/organ/user/queryEnterpriseIdentityList/${enterpriseId}`,
  )

/** The flags travel as JSON text, in both directions. */
export const getEnterprisePrivilege = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<string | null>(
    gateway + address`/basic/auth/user/enterprise/getEnterprisePrivilege/${enterpriseId}`,
  )
export const modifyEnterprisePrivilege = (
  gateway: string,
  body: { enterpriseId: string; privilege: string; userId?: string },
) => domainGatewayClient.post(`${gateway}/basic/auth/user/enterprise/modifyEnterprisePrivilege`, body)
