import { joinAddress } from '@/common/http/address'
import { businessRequest, registryRequest } from '../../../foundation/http/clients'

/** An organisation or a person. For a person, `id` is the identity id, not the user id. */
export interface PickerTreeNode {
  id: string
  name: string
  /** "ORGAN" or "PERSON". May be missing if the list contains only one of them. */
  type?: string
  userId?: string
  photo?: string
  /**
   * Exists only for people. "1": the person has activated the account in this unit. Any other value: not yet.
   */
  identityType?: string
}

export interface FavouriteContact {
  identityId: string
  identityName: string
  identityPhoto?: string
  userId?: string
  enterpriseId?: string
  enterpriseName?: string
}

export interface LevelQuery {
  dataSource: string
  enterpriseId: string | undefined
  organId: string
  /** "1": organisations only. "2": organisations and people. */
  queryType: '1' | '2'
  /** If set, only organisations of this type are returned. */
  organType?: string
  /** If false, the response also contains people whom the user normally may not see. */
  withAuth?: boolean
}

/** Searches for people in the whole organisation tree. */
type TreeSearch = Omit<LevelQuery, 'organId'> & { keyword: string }

export const getOrganUserTree = (businessUrl: string, query: LevelQuery | TreeSearch) =>
  businessRequest.load<PickerTreeNode[] | null>(
    joinAddress(businessUrl, '/basic/auth/business/user/queryBusinessTree'),
    query,
  )

export const searchUser = (businessUrl: string, currentIdentityId: string | undefined, keyword: string) =>
  businessRequest.get<PickerTreeNode[] | null>(
    joinAddress(businessUrl, '/basic/auth/user/contacts/searchUser'),
    {
      currentIdentityId,
      keyword,
    },
  )

export const getContactUserList = () =>
  registryRequest.get<FavouriteContact[] | null>(
    '/registry/auth/user/favorite/contacts/getMyEnterpriseContactsIdentityList',
  )
