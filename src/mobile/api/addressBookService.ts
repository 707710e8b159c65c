import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessClient, registryClient } from '@/shell/clients'

export const changeLoginName = (body: { loginName: string; loginType: string; userId?: string }) =>
  registryClient.post('/registry/auth/registry/user/login/changeLoginName', body)

// A unit's place in the user's list

export interface UnitWithOrgans {
  enterpriseId: string
  enterpriseName: string
  /** A file id. */
  enterpriseLogo?: string
  /** Named by the registry, so it may be trusted: see `trustGateways`. */
  businessDomainGateway?: string
  /** "1": the user has pinned the unit. */
  topFlag?: string
  /** Those that the user has pinned in it. */
  organList?: { organId: string; organName: string; organPath?: string }[] | null
}

export const queryMyEnterpriseOrganList = () =>
  registryClient.get<UnitWithOrgans[] | null>('/registry/auth/user/enterprise/queryMyEnterpriseOrganList')
export const isEnterpriseTop = (enterpriseId: string) =>
  registryClient.get<boolean>(address`/registry/auth/user/enterprise/isTop/${enterpriseId}`)
export const topEnterprise = (enterpriseId: string) =>
  registryClient.post(address`/registry/auth/user/enterprise/top/${enterpriseId}`)
export const cancelTopEnterprise = (enterpriseId: string) =>
  registryClient.post(address`/registry/auth/user/enterprise/cancelTop/${enterpriseId}`)

/** An entry of a unit's address-book menu. */
export interface AddressBookMenu {
  /** A code such as "ADDRESS_BOOK_0001". */
  id: string
  name: string
  menuId?: string
}

export const findMenuListByEnterpriseId = (enterpriseId: string) =>
  businessClient.get<AddressBookMenu[] | null>(
    address`/basic/auth/addressbook/menu/findMenuListByEnterpriseId/${enterpriseId}`,
  )

/** A unit that the user has linked to. */
export interface LinkedUnit {
  enterpriseId: string
  enterpriseName: string
  /** A file id. */
  enterpriseLogo?: string
  industryCategoryName1?: string
  industryCategoryName2?: string
  enterpriseScaleName?: string
}

export const queryMyCustomEnterprisePage = (paging: Paging) =>
  businessClient.post<Page<LinkedUnit>>(
    '/personal/auth/custom/enterprise/queryMyCustomEnterprisePage',
    paging,
  )
