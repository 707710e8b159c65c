import type { ContactSearchConfig } from '@/common/org/nonStaffApi'

/** A person in a directory, with the data that the signed-in user may see. */
export interface NonStaffPersonInfo {
  userId?: string
  userName?: string
  businessId: string
  detailStyleId?: string
  /** True if this is the signed-in user's own record. */
  self?: boolean
  friend?: boolean
  allowSendMessage?: boolean
  /**
   * People with an `ACTIVE` identity can become friends and chat. People with an `INACTIVE` identity can only
   * be invited.
   */
  identityType?: string
}

const ACTIVE = '1'
const INACTIVE = '4'

export type PersonAction = 'apply' | 'chat' | 'remove' | 'invite'

/**
 * Returns the buttons at the bottom of a person's page. If the person has sent a friend request
 * (`hasFriendRequestFromPerson`), there is no button to remove a friend.
 */
export function personActions(
  { self, friend, allowSendMessage, identityType }: NonStaffPersonInfo,
  hasFriendRequestFromPerson: boolean,
): PersonAction[] {
  if (self) return []
  if (identityType === INACTIVE) return ['invite']
  if (identityType !== ACTIVE) return []
  if (!friend) return ['apply']
  return [
    ...(allowSendMessage ? ['chat' as const] : []),
    ...(hasFriendRequestFromPerson ? [] : ['remove' as const]),
  ]
}

/**
 * Returns the parameters of the request that loads a person. `id` is the person to load. If `id` is empty,
 * loads the person who has sent a friend request (`applyIdentityId`). If both are empty, loads the signed-in
 * user.
 */
export function personRequestParams(
  { detailCommand, applyDetailCommand }: ContactSearchConfig,
  named: { id?: string; applyIdentityId?: string },
  ownIdentityId?: string,
) {
  if (!named.id && named.applyIdentityId)
    return { command: applyDetailCommand, targetIdentityId: named.applyIdentityId }
  return { command: detailCommand, targetIdentityId: named.id || ownIdentityId }
}
