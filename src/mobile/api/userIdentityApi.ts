// A `gateway` is that of a unit. It gets the token only once it is trusted: see `confirmGateway`.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient, registryClient } from '@/smallModules/clients'

export type Flag = '0' | '1'

export interface UserDetails {
  userName?: string
  realName?: string
  /** A file id on the registry. */
  userPhoto?: string
  /** "1" male, "0" female. */
  userSex?: Flag
  sexName?: string
  mobile?: string
  email?: string
  /** "1": a unit that the user visits as a guest may collect their personal data. */
  informationStrategy?: Flag
}

export type UserChange = Omit<UserDetails, 'userName' | 'sexName' | 'mobile' | 'email'>

/** A person in one unit. */
export interface IdentityDetails extends UserDetails {
  identityId?: string
  userId?: string
  enterpriseId?: string
  enterpriseName?: string
  organId?: string
  organName?: string
  postId?: string
  postName?: string
  userIdentityList?: { enterpriseName?: string; organName?: string; postName?: string }[] | null
}

/** What a business menu knows of a person. */
export interface PersonOfMenu extends IdentityDetails {
  schoolName?: string
  gradeName?: string
  className?: string
}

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
    joinAddress(gateway, address`/basic/auth/organ/user/queryEnterpriseIdentityList/${enterpriseId}`),
  )

/** The flags travel as JSON text, in both directions. */
export const getEnterprisePrivilege = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<string | null>(
    joinAddress(gateway, address`/basic/auth/user/enterprise/getEnterprisePrivilege/${enterpriseId}`),
  )
export const modifyEnterprisePrivilege = (
  gateway: string,
  body: { enterpriseId: string; privilege: string; userId?: string },
) =>
  domainGatewayClient.post(
    joinAddress(gateway, '/basic/auth/user/enterprise/modifyEnterprisePrivilege'),
    body,
  )

// Persons

export const getIdentityDetailsById = (gateway: string, identityId: string) =>
  domainGatewayClient.get<IdentityDetails | null>(
    joinAddress(gateway, address`/basic/auth/user/organuser/getIdentityDetailsById/${identityId}`),
  )
export const queryBusinessESMetaByIdentityId = (gateway: string, identityId: string, menuId: string) =>
  domainGatewayClient.get<PersonOfMenu | null>(
    joinAddress(
      gateway,
      address`/basic/auth/organuser/es/queryBusinessESMetaByIdentityId/${identityId}/${menuId}`,
    ),
  )

// Friends and frequent contacts in the registry. The friends of a directory are in `contactFriendApi.ts`.

export const isAlreadyFriendRelationByIdentityId = (identityId: string) =>
  registryClient.get<boolean>(
    address`/registry/auth/friend/isAlreadyFriendRelationByIdentityId/${identityId}`,
  )
export const createFriendApply = (body: { friendUserId: string }) =>
  registryClient.post('/registry/auth/friend/apply/create', body, { creates: true })
export const disbandFriend = (userId: string) =>
  registryClient({ url: address`/registry/auth/friend/disbandFriend/${userId}`, method: 'DELETE' })

export const whetherContactsHasExist = (identityId: string) =>
  registryClient.get<boolean>(
    address`/registry/auth/user/favorite/contacts/whetherContactsHasExist/${identityId}`,
  )
export const addFavoriteContact = (identityId: string) =>
  registryClient.post(address`/registry/auth/user/favorite/contacts/addContracts/${identityId}`)
export const deleteFavoriteIdentity = (identityId: string) =>
  registryClient({
    url: address`/registry/auth/user/favorite/contacts/deleteByIdentityId/${identityId}`,
    method: 'DELETE',
  })
