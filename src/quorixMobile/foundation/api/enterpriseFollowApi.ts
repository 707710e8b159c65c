// Following a unit, and what anyone may know of it, as the registry has them.
import { address } from '@/common/http/address'
import { registryRequest } from '../http/clients'

const { get, post } = registryRequest
const USER = '/registry/auth/registry/user'

export interface PublicUnit {
  enterpriseId: string
  enterpriseName?: string
  enterpriseCategory?: string
}

export const getUserFollowEnterpriseFlag = (enterpriseId: string) =>
  get<boolean>(USER + address`/getUserFollowEnterpriseFlag/${enterpriseId}`)

export const userFollowEnterprise = (enterpriseId: string) =>
  post(USER + address`/followEnterprise/${enterpriseId}`)

export const userCancelFollowEnterprise = (enterpriseId: string) =>
  post(USER + address`/cancelFollowEnterprise/${enterpriseId}`)

export const queryRegistryCompanyById = (enterpriseId: string) =>
  get<PublicUnit | null>(address`/registry/unauth/enterprise/queryRegistryCompanyById/${enterpriseId}`)
