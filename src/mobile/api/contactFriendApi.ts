// Requests for the user's friends in one directory of a unit. (A directory is a list of people, such as the
// alumni.) The registry has a separate list of friends: see `friendApi.ts` and `userIdentityApi.ts`.
import { businessClient, type RequestOptions } from '@/smallModules/clients'

export interface FriendQuery {
  /** Comes from the settings of the directory: call `queryContactSearchConfig` to load them. */
  businessCategoryId: string
  currentEnterpriseId: string
  currentUserId: string
}

export interface DirectoryFriend {
  friendUserId: string
  friendUserName?: string
  identityId?: string
  /** The file id of the photo, not its address. */
  photo?: string
}

/** The `friendStatus` of a friend request that has not been answered yet. */
export const WAITING = '1'

export interface FriendApply {
  applyId: string
  applyUserId: string
  applyUserName?: string
  /** The file id of the photo, not its address. */
  applyUserPhoto?: string
  identityId?: string
  /** `WAITING`, or another value after the request has been answered. */
  friendStatus: string
}

export const queryMyFriendList = (query: FriendQuery) =>
  businessClient.load<DirectoryFriend[] | null>('/basic/auth/contacts/friend/queryMyFriendList', query)
/** Loads the friend requests in a directory. They may include requests that the user has sent. */
export const queryApplyFriendList = (query: FriendQuery, options?: Pick<RequestOptions, 'alertError'>) =>
  businessClient.load<FriendApply[] | null>('/basic/auth/contacts/friend/queryApplyList', query, options)
export const acceptFriendApply = (body: { applyId: string }) =>
  businessClient.change('/basic/auth/contacts/friend/accept', body, { again: 'refused' })
