import { registryClient } from '../clients'
import { deviceQuery } from './deviceQuery'

export interface FriendUser {
  friendUserId: string
  friendUserName: string
  friendIdentityId?: string
  /** A file id. */
  photo?: string
  enterpriseId?: string
  enterpriseName?: string
}

/** The user's friends in the registry, without their numbers. */
export const getMyFriendUserList = () =>
  registryClient.get<FriendUser[] | null>('/registry/auth/friend/getMyFriendUserList', deviceQuery())
