// The directories of people who are no staff, at the signed-in unit's gateway.
import { address } from '@/common/http/address'
import { createNonStaffApi } from '@/common/org/nonStaffApi'
import { businessRequest } from '../../foundation/http/clients'

const { get, post } = businessRequest

/** Two users in one directory, named by the signed-in one. */
export interface Friendship {
  businessCategoryId: string
  currentEnterpriseId?: string
  currentUserId?: string
  friendEnterpriseId?: string
  friendUserId?: string
}

export interface FriendApplication extends Friendship {
  applyReason: string
  /** The directory in which the two have met. */
  fromTitleName?: string
}

export interface PrivacyColumn {
  columnKey: string
  columnName: string
}

export interface IdentityPrivacy {
  /** The keys of columns. */
  encryptedSet?: string[] | null
  /** "1": friends only, "0": everyone. */
  visible?: string
}

export const nonStaffApi = {
  ...createNonStaffApi(businessRequest),

  queryModelPageConfig: <Config>(menuId: string) =>
    get<Config | null>(address`/basic/auth/menu/queryModelPageConfig/${menuId}`),

  applyContactsFriend: (application: FriendApplication) =>
    post('/basic/auth/contacts/friend/apply', application, { creates: true }),
  removeContactsFriend: (friendship: Friendship) => post('/basic/auth/contacts/friend/remove', friendship),

  queryPrivacyColumnList: () =>
    get<PrivacyColumn[] | null>('/basic/auth/identity/privacy/queryPrivacyColumnList'),
  queryMyPrivacy: () => get<IdentityPrivacy | null>('/basic/auth/identity/privacy/queryMyPrivacy'),
  modifyIdentityPrivacy: (privacy: IdentityPrivacy & { businessId: string }) =>
    post('/basic/auth/identity/privacy/modifyIdentityPrivacy', privacy),
}
