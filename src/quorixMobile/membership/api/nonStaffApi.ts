// Requests about people who are not staff, such as alumni. They are sent to the signed-in unit's gateway.
import { address } from '@/common/http/address'
import { createNonStaffApi } from '@/common/org/nonStaffApi'
import { businessRequest } from '../../foundation/http/clients'

const { get, change } = businessRequest

/**
 * Two users in the same directory of people, such as a unit's alumni. The fields `current…` describe the
 * signed-in user. The fields `friend…` describe the other person.
 */
export interface Friendship {
  businessCategoryId: string
  currentEnterpriseId?: string
  currentUserId?: string
  friendEnterpriseId?: string
  friendUserId?: string
}

export interface FriendApplication extends Friendship {
  applyReason: string
  /** The title of the directory in which the user has found the other person. */
  fromTitleName?: string
}

export interface PrivacyColumn {
  columnKey: string
  columnName: string
}

export interface IdentityPrivacy {
  /** The keys of the columns that other users see masked. */
  encryptedSet?: string[] | null
  /** If "1", only friends can see the user's record. If "0", everyone can. */
  visible?: string
}

export const nonStaffApi = {
  ...createNonStaffApi(businessRequest),

  queryModelPageConfig: <Config>(menuId: string) =>
    get<Config | null>(address`/basic/auth/menu/queryModelPageConfig/${menuId}`),

  applyContactsFriend: (application: FriendApplication) =>
    change('/basic/auth/contacts/friend/apply', application, { again: 'copies' }),
  removeContactsFriend: (friendship: Friendship) =>
    change('/basic/auth/contacts/friend/remove', friendship, { again: 'refused' }),

  queryPrivacyColumnList: () =>
    get<PrivacyColumn[] | null>('/basic/auth/identity/privacy/queryPrivacyColumnList'),
  queryMyPrivacy: () => get<IdentityPrivacy | null>('/basic/auth/identity/privacy/queryMyPrivacy'),
  modifyIdentityPrivacy: (privacy: IdentityPrivacy & { businessId: string }) =>
    change('/basic/auth/identity/privacy/modifyIdentityPrivacy', privacy, { again: 'same' }),
}
