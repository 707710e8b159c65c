// Requests to follow a unit, and to load its public data. Some go to the registry, others to the service
// `/personal`.
import { address, joinAddress } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest, registryRequest } from '../http/clients'

const { get, load, change } = registryRequest
const USER = '/registry/auth/registry/user'
const FOCUS = '/personal/auth/enterprise/focus'

export interface PublicUnit {
  enterpriseId: string
  enterpriseName?: string
  enterpriseCategory?: string
  /** The id of a file that is stored in the registry. */
  enterpriseLogo?: string
  /** "2": the unit is certified. */
  certificationStatus?: string
  industryCategoryName1?: string
  /** The URL of the unit's business gateway. */
  domainGatewayUrl?: string
  /** The edition of the app that the unit uses. */
  appKey?: string
}

export const getUserFollowEnterpriseFlag = (enterpriseId: string) =>
  get<boolean>(USER + address`/getUserFollowEnterpriseFlag/${enterpriseId}`)

export const userFollowEnterprise = (enterpriseId: string) =>
  change(USER + address`/followEnterprise/${enterpriseId}`, undefined, { again: 'same' })

export const userCancelFollowEnterprise = (enterpriseId: string) =>
  change(USER + address`/cancelFollowEnterprise/${enterpriseId}`, undefined, { again: 'same' })

/** Returns the public data of a unit from the platform's own registry. */
export const queryRegistryCompanyById = (enterpriseId: string) =>
  get<PublicUnit | null>(address`/registry/unauth/enterprise/queryRegistryCompanyById/${enterpriseId}`)

/** Finds the unit with exactly this name. `data` is empty if there is none. */
export const queryCompanyByName = (name: string) =>
  get<PublicUnit | null>(address`/registry/unauth/enterprise/queryCompanyByName/${name}`)

/** Finds the units whose names contain this text. */
export const queryRegistryCompanyByName = (name: string) =>
  get<PublicUnit[] | null>(address`/registry/unauth/enterprise/queryRegistryCompanyByName/${name}`)

/**
 * Loads a user's personal business centre, which is a unit that belongs to one person. `data` is empty if the
 * user has none.
 */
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
  load<ListedUnit[] | null>(joinAddress(registryUrl, '/registry/auth/enterprise/getRecommendCompanyList'))

/**
 * Loads the units that the user follows. The promise also resolves if the server rejects the request, so the
 * caller must check `status`. No error message appears automatically.
 */
export const queryMyFocusEnterprisePage = (paging: Paging) =>
  businessRequest.load<Page<ListedUnit> | null>(
    '/personal/auth/enterprise/focus/queryMyFocusEnterprisePage',
    paging,
    {
      alertError: false,
      errorNext: true,
    },
  )

/** Checks whether the user follows a unit. No error message appears if this fails. */
export const whetherHasFocus = (enterpriseId: string) =>
  businessRequest.load<boolean>(FOCUS + address`/whetherHasFocus/${enterpriseId}`, undefined, {
    alertError: false,
  })

export const addFocus = (enterpriseId: string) =>
  businessRequest.change(FOCUS + address`/add/${enterpriseId}`, undefined, { again: 'same' })

export const cancelFocus = (enterpriseId: string) =>
  businessRequest.change(FOCUS + address`/cancel/${enterpriseId}`, undefined, { again: 'same' })
