// The user's friends in the registry. Those in a directory of a unit are in `contactFriendApi.ts`.
import { address } from '@/common/http/address'
import type { Page } from '@/common/types/envelope'
import { registryClient } from '@/smallModules/clients'

export interface FriendApply {
  id: string
  applyUserId: string
  applyUserName?: string
  /** A file id. */
  applyUserPhoto?: string
  targetUserName?: string
  /** A file id. */
  targetUserPhoto?: string
  /** "0" waits for an answer, "1" accepted, "2" refused. */
  applyStatus: string
}

/** All of them: the service takes a page size of 0 for that. */
export const getFriendApplyList = () =>
  registryClient.get<Page<FriendApply> | null>('/registry/auth/friend/apply/getFriendApplyList', {
    pageSize: '0',
    pageNum: '1',
  })
export const acceptFriendApply = (id: string) =>
  registryClient.post(address`/registry/auth/friend/apply/accept/${id}`)
export const refuseFriendApply = (id: string) =>
  registryClient.post(address`/registry/auth/friend/apply/refuse/${id}`)
export const revokeFriendApply = (id: string) =>
  registryClient.post(address`/registry/auth/friend/apply/revoke/${id}`)
export const removeFriendApply = (id: string) =>
  registryClient.post(address`/registry/auth/friend/apply/remove/${id}`)
