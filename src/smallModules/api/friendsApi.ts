import { registryClient } from '../clients'
import { deviceQuery } from './deviceQuery'

export interface FriendUser {
  friendUserId: string
  friendUserName: string
  friendIdentityId?: string
  /** The file id of the user's photo. */
  photo?: string
  enterpriseId?: string
  enterpriseName?: string
}

/** Loads the user's friends from the registry. Their phone numbers are not included. */
export const getMyFriendUserList = () =>
  registryClient.get<FriendUser[] | null>('/registry/auth/friend/getMyFriendUserList', deviceQuery())
