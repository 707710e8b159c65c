// Friend requests between users, which the registry stores. Each directory of a unit (such as the alumni) has
// its own, separate list of friends: see `contactFriendApi.ts`.
import { address } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { registryClient } from '@/smallModules/clients'

export interface FriendApply {
  id: string
  applyUserId: string
  applyUserName?: string
  /** The file id of the photo, not its address. */
  applyUserPhoto?: string
  targetUserName?: string
  /** The file id of the photo, not its address. */
  targetUserPhoto?: string
  /** "0": not answered yet. "1": accepted. "2": refused. */
  applyStatus: string
}

/**
 * Loads all friend requests that the user has received or sent. The page size 0 means that the service
 * returns all of them.
 */
export const getFriendApplyList = () =>
  registryClient.get<Page<FriendApply> | null>('/registry/auth/friend/apply/getFriendApplyList', {
    pageSize: '0',
    pageNum: '1',
  })
export const acceptFriendApply = (id: string) =>
  registryClient.change(address`/registry/auth/friend/apply/accept/${id}`, undefined, { again: 'refused' })
export const refuseFriendApply = (id: string) =>
  registryClient.change(address`/registry/auth/friend/apply/refuse/${id}`, undefined, { again: 'refused' })
export const revokeFriendApply = (id: string) =>
  registryClient.change(address`/registry/auth/friend/apply/revoke/${id}`, undefined, { again: 'refused' })
export const removeFriendApply = (id: string) =>
  registryClient.change(address`/registry/auth/friend/apply/remove/${id}`, undefined, { again: 'refused' })
