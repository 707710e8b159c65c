import { joinAddress } from '@/common/http/address'
import { businessRequest, registryRequest } from '../../../foundation/http/clients'

/** An organisation or a person; a person's `id` is that of the identity. */
export interface PickerTreeNode {
  id: string
  name: string
  /** `ORGAN` or `PERSON`. An answer that holds one kind only need not say it. */
  type?: string
  userId?: string
  photo?: string
  /** Of a person. Anything but "1": the identity is not activated yet. */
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
  /** Only organisations of this type. */
  organType?: string
  /** False: also people whom the user may not see otherwise. */
  withAuth?: boolean
}

/** Everyone in the whole tree whom the keyword fits. */
type TreeSearch = Omit<LevelQuery, 'organId'> & { keyword: string }

export const getOrganUserTree = (businessUrl: string, query: LevelQuery | TreeSearch) =>
  businessRequest.post<PickerTreeNode[] | null>(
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
