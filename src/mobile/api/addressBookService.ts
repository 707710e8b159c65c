import { address, joinAddress } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import type { RegistryUnitHit } from '@/smallModules/api/unitRegistryApi'
import { businessClient, domainGatewayClient, registryClient } from '@/smallModules/clients'

export const changeLoginName = (body: { loginName: string; loginType: string; userId?: string }) =>
  registryClient.change('/registry/auth/registry/user/login/changeLoginName', body, { again: 'same' })

// Requests for the list of the user's units, and for pinning a unit to the top of that list

export interface UnitWithOrgans {
  enterpriseId: string
  enterpriseName: string
  /** The id of the logo file. It is not a URL. */
  enterpriseLogo?: string
  /** The unit's gateway. It comes from the registry and is safe, so you may pass it to `trustGateways`. */
  businessDomainGateway?: string
  /** "1": the user has pinned the unit. */
  topFlag?: string
  /** The organisations of this unit that the user has pinned. */
  organList?: { organId: string; organName: string; organPath?: string }[] | null
}

/** Loads the user's units, each with the organisations that the user has pinned in it. */
export const queryMyEnterpriseOrganList = () =>
  registryClient.get<UnitWithOrgans[] | null>('/registry/auth/user/enterprise/queryMyEnterpriseOrganList')
export const isEnterpriseTop = (enterpriseId: string) =>
  registryClient.get<boolean>(address`/registry/auth/user/enterprise/isTop/${enterpriseId}`)
export const topEnterprise = (enterpriseId: string) =>
  registryClient.change(address`/registry/auth/user/enterprise/top/${enterpriseId}`, undefined, {
    again: 'same',
  })
export const cancelTopEnterprise = (enterpriseId: string) =>
  registryClient.change(address`/registry/auth/user/enterprise/cancelTop/${enterpriseId}`, undefined, {
    again: 'same',
  })

/** An entry in the address-book menu of a unit, such as its organisations or its customers. */
export interface AddressBookMenu {
  /** A code such as "ADDRESS_BOOK_0001". */
  id: string
  name: string
  menuId?: string
}

const menuAddress = (enterpriseId: string) =>
  address`/basic/auth/addressbook/menu/findMenuListByEnterpriseId/${enterpriseId}`

/** Loads the address-book menu of any unit, through the gateway of the user's current unit. */
export const findMenuListByEnterpriseId = (enterpriseId: string) =>
  businessClient.get<AddressBookMenu[] | null>(menuAddress(enterpriseId))
/**
 * Loads the address-book menu of a unit from the unit's own gateway. The gateway must already be trusted.
 * This also works if the user has no current unit yet.
 */
export const findAddressBookMenuList = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<AddressBookMenu[] | null>(joinAddress(gateway, menuAddress(enterpriseId)))

/** A unit that the user has linked (外联单位) or follows. */
export interface LinkedUnit {
  enterpriseId: string
  enterpriseName: string
  /** The file id of the logo, not its address. */
  enterpriseLogo?: string
  industryCategoryName1?: string
  industryCategoryName2?: string
  enterpriseScaleName?: string
}

/** Loads the units that the user has linked. */
export const queryMyCustomEnterprisePage = (paging: Paging) =>
  businessClient.load<Page<LinkedUnit>>(
    '/personal/auth/custom/enterprise/queryMyCustomEnterprisePage',
    paging,
  )

/**
 * The criteria for a search among all registered units. A field with an empty text does not limit the
 * results.
 */
export interface UnitFilter {
  enterpriseName: string
  enterpriseCategory: string
  industryCategory1: string
  industryCategory2: string
  province: string
  city: string
  district: string
}

/** Searches all registered units. This service expects the paging in the URL instead of the body. */
export const queryRegistryEnterprisePage = (paging: Paging, filter: UnitFilter & { appKey?: string }) =>
  registryClient.load<Page<RegistryUnitHit> | null>('/registry/auth/enterprise/query', filter, {
    params: paging,
  })

export const queryMyFocusEnterprisePage = (query: Paging & { enterpriseName?: string }) =>
  businessClient.load<Page<LinkedUnit> | null>(
    '/personal/auth/enterprise/focus/queryMyFocusEnterprisePage',
    query,
  )

export type RecommendEnterprise = Pick<LinkedUnit, 'enterpriseId' | 'enterpriseName'>

export const queryRecommendEnterprise = (paging: Paging) =>
  businessClient.load<Page<RecommendEnterprise> | null>('/share/auth/enterprise/recommend/query', paging)

/** A unit that the user follows and has recently looked up. */
export interface FollowedUnit {
  enterpriseId: string
  enterpriseName: string
  enterpriseCategoryName?: string
  provinceName?: string
  cityName?: string
  districtName?: string
}

/** Loads at most ten of the followed units that the user has recently looked up. */
export const getMyRecentlyQueryFollowIdentityList = () =>
  registryClient.get<Page<FollowedUnit> | null>(
    '/registry/auth/registry/getMyRecentlyQueryFollowIdentityList',
    { pageNum: 1, pageSize: 10 },
  )

// Requests for the user's frequent contacts

export interface FavoriteContact {
  /** The id of this entry in the list, not of the person. */
  contactsId: string
  identityId: string
  identityName?: string
  /** The file id of the photo, not its address. */
  identityPhoto?: string
  userId?: string
  /** The person's unit. It may be another one than the user's current unit. */
  enterpriseId?: string
}

/** Loads the people whom the user has added to the frequent contacts (常用联系人). */
export const getMyEnterpriseContactsIdentityList = () =>
  registryClient.get<FavoriteContact[] | null>(
    '/registry/auth/user/favorite/contacts/getMyEnterpriseContactsIdentityList',
  )

/**
 * Removes a frequent contact by the id of its entry. To remove one by the person's identity, use
 * `deleteFavoriteIdentity`.
 */
export const deleteFavoriteContact = (contactsId: string) =>
  registryClient.remove(address`/registry/auth/user/favorite/contacts/delete/${contactsId}`)
/** Adds several people to the user's frequent contacts. (The service misspells "contacts" as "contracts".) */
export const addContractsBatch = (body: { identityIds: string[] }) =>
  registryClient.change('/registry/auth/user/favorite/contacts/addContractsBatch', body, { again: 'same' })

export interface SchoolmateHit {
  userId: string
  userName?: string
  /** The file id of the photo, not its address. */
  photo?: string
}

/**
 * Searches people by name in one directory of a unit. `dataSource` says which directory, such as "0004" for
 * the alumni.
 */
export const findReallyList = (query: { userName: string; enterpriseId: string; dataSource: string }) =>
  businessClient.get<SchoolmateHit[] | null>('/basic/auth/user/organuser/findReallyList', query)
