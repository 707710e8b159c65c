// The friends that a user has in one directory of one unit. Those of the registry are in `userIdentityApi.ts`.
import { businessClient } from '@/smallModules/clients'

export interface FriendQuery {
  /** From the directory's `ContactSearchConfig`. */
  businessCategoryId: string
  currentEnterpriseId: string
  currentUserId: string
}

export interface DirectoryFriend {
  friendUserId: string
  friendUserName?: string
  identityId?: string
  /** A file id. */
  photo?: string
}

export const WAITING = '1'

export interface FriendApply {
  applyId: string
  applyUserId: string
  applyUserName?: string
  /** A file id. */
  applyUserPhoto?: string
  identityId?: string
  /** `WAITING` for an answer, or answered. */
  friendStatus: string
}

export const queryMyFriendList = (query: FriendQuery) =>
  businessClient.post<DirectoryFriend[] | null>('/basic/auth/contacts/friend/queryMyFriendList', query)
export const queryApplyFriendList = (query: FriendQuery) =>
  businessClient.post<FriendApply[] | null>('/basic/auth/contacts/friend/queryApplyList', query)
export const acceptFriendApply = (body: { applyId: string }) =>
  businessClient.post('/basic/auth/contacts/friend/accept', body)
