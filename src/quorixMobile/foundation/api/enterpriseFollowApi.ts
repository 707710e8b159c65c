// Following a unit, and what anyone may know of it, as the registry and the personal service have them.
import { address, joinAddress } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest, registryRequest } from '../http/clients'

const { get, post } = registryRequest
const USER = '/registry/auth/registry/user'
const FOCUS = '/personal/auth/enterprise/focus'

export interface PublicUnit {
  enterpriseId: string
  enterpriseName?: string
  enterpriseCategory?: string
  /** A file id on the registry. */
  enterpriseLogo?: string
  /** "2": certified. */
  certificationStatus?: string
  industryCategoryName1?: string
  /** Its business gateway. */
  domainGatewayUrl?: string
  /** Of the app's edition that it uses. */
  appKey?: string
}

export const getUserFollowEnterpriseFlag = (enterpriseId: string) =>
  get<boolean>(USER + address`/getUserFollowEnterpriseFlag/${enterpriseId}`)

export const userFollowEnterprise = (enterpriseId: string) =>
  post(USER + address`/followEnterprise/${enterpriseId}`)

export const userCancelFollowEnterprise = (enterpriseId: string) =>
  post(USER + address`/cancelFollowEnterprise/${enterpriseId}`)

export const queryRegistryCompanyById = (enterpriseId: string) =>
  get<PublicUnit | null>(address`/registry/unauth/enterprise/queryRegistryCompanyById/${enterpriseId}`)

/** The unit of exactly this name; nothing when there is none. */
export const queryCompanyByName = (name: string) =>
  get<PublicUnit | null>(address`/registry/unauth/enterprise/queryCompanyByName/${name}`)

/** The units whose names hold this text. */
export const queryRegistryCompanyByName = (name: string) =>
  get<PublicUnit[] | null>(address`/registry/unauth/enterprise/queryRegistryCompanyByName/${name}`)

/** The business unit of a person; nothing when there is none. */
export const queryPersonalBusinessEnterprise = (userId: string) =>
  get<Partial<PublicUnit> | null>(
    address`/registry/auth/enterprise/queryPersonalBusinessEnterprise/${userId}`,
  )

export interface ListedUnit extends PublicUnit {
  enterpriseCategoryName?: string
  provinceName?: string
  cityName?: string
  districtName?: string
}

export const getRecommendCompanyList = (registryUrl: string) =>
  post<ListedUnit[] | null>(joinAddress(registryUrl, '/registry/auth/enterprise/getRecommendCompanyList'))

/** Shows no failure, and hands every answer back. */
export const queryMyFocusEnterprisePage = (paging: Paging) =>
  businessRequest.post<Page<ListedUnit> | null>(
    '/personal/auth/enterprise/focus/queryMyFocusEnterprisePage',
    paging,
    {
      alertError: false,
      errorNext: true,
    },
  )

/** Shows no failure. */
export const whetherHasFocus = (enterpriseId: string) =>
  businessRequest.post<boolean>(FOCUS + address`/whetherHasFocus/${enterpriseId}`, undefined, {
    alertError: false,
  })

export const addFocus = (enterpriseId: string) => businessRequest.post(FOCUS + address`/add/${enterpriseId}`)

export const cancelFocus = (enterpriseId: string) =>
  businessRequest.post(FOCUS + address`/cancel/${enterpriseId}`)
