// Requests for users and their identities in units. `gateway` is the gateway of a unit. It must be trusted,
// otherwise the request is not sent and fails: see `verifyAndTrustGateway`.
import { address, joinAddress } from '@/common/http/address'
import { domainGatewayClient, registryClient } from '@/smallModules/clients'

export type Flag = '0' | '1'

export interface UserDetails {
  userName?: string
  realName?: string
  /** The file id of the photo in the registry's storage, not its address. */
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

/** A user as a member of one unit. */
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

/** A person, with details from the person's record in a menu, such as the class of an alumnus. */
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
  registryClient.load<UserDetails | null>(address`/registry/auth/registry/getUserDetailsByUserId/${userId}`)
export const modifyUser = (fields: UserChange) =>
  registryClient.change('/registry/auth/registry/user/modify', fields, { again: 'same' })

export const queryMyEnterpriseDetailsList = () =>
  registryClient.get<UnitDetails[] | null>('/registry/auth/user/enterprise/queryMyEnterpriseDetailsList')
export const queryEnterpriseDetailsById = (enterpriseId: string) =>
  registryClient.get<UnitDetails | null>(
    address`/registry/auth/user/enterprise/queryEnterpriseDetailsById/${enterpriseId}`,
  )
/** Returns the signed-in user's own identities in a unit, not those of other members. */
export const queryEnterpriseIdentityList = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<UnitIdentity[] | null>(
    joinAddress(gateway, address`/basic/auth/organ/user/queryEnterpriseIdentityList/${enterpriseId}`),
  )

/**
 * Loads the user's privacy settings in a unit. The response is a JSON text. `modifyEnterprisePrivilege`
 * expects a text of the same format in `privilege`.
 */
export const getEnterprisePrivilege = (gateway: string, enterpriseId: string) =>
  domainGatewayClient.get<string | null>(
    joinAddress(gateway, address`/basic/auth/user/enterprise/getEnterprisePrivilege/${enterpriseId}`),
  )
/** Saves the user's own privacy settings in a unit. `getEnterprisePrivilege` loads them. */
export const modifyEnterprisePrivilege = (
  gateway: string,
  body: { enterpriseId: string; privilege: string; userId?: string },
) =>
  domainGatewayClient.change(
    joinAddress(gateway, '/basic/auth/user/enterprise/modifyEnterprisePrivilege'),
    body,
    { again: 'same' },
  )

// Requests for the details of a person

export const getIdentityDetailsById = (gateway: string, identityId: string) =>
  domainGatewayClient.get<IdentityDetails | null>(
    joinAddress(gateway, address`/basic/auth/user/organuser/getIdentityDetailsById/${identityId}`),
  )
/** Loads a person, with the details from the person's record in a menu, such as the class of an alumnus. */
export const queryBusinessESMetaByIdentityId = (gateway: string, identityId: string, menuId: string) =>
  domainGatewayClient.get<PersonOfMenu | null>(
    joinAddress(
      gateway,
      address`/basic/auth/organuser/es/queryBusinessESMetaByIdentityId/${identityId}/${menuId}`,
    ),
  )

// Requests for friends and frequent contacts in the registry. Friends in one directory of a unit are in
// `contactFriendApi.ts`.

/** `data` is true if the person is a friend of the user. If the server rejects the request, the person is not. */
export const isAlreadyFriendRelationByIdentityId = (identityId: string) =>
  registryClient.get<boolean>(
    address`/registry/auth/friend/isAlreadyFriendRelationByIdentityId/${identityId}`,
    undefined,
    { errorNext: true },
  )
export const createFriendApply = (body: { friendUserId: string }) =>
  registryClient.change('/registry/auth/friend/apply/create', body, { again: 'copies' })
export const disbandFriend = (userId: string) =>
  registryClient.remove(address`/registry/auth/friend/disbandFriend/${userId}`)

/**
 * `data` is true if the person is one of the user's frequent contacts. If the server rejects the request, the person
 * is not.
 */
export const whetherContactsHasExist = (identityId: string) =>
  registryClient.get<boolean>(
    address`/registry/auth/user/favorite/contacts/whetherContactsHasExist/${identityId}`,
    undefined,
    { errorNext: true },
  )
export const addFavoriteContact = (identityId: string) =>
  registryClient.change(
    address`/registry/auth/user/favorite/contacts/addContracts/${identityId}`,
    undefined,
    { again: 'same' },
  )
export const deleteFavoriteIdentity = (identityId: string) =>
  registryClient.remove(address`/registry/auth/user/favorite/contacts/deleteByIdentityId/${identityId}`)
