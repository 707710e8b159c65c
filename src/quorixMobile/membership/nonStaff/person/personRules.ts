import type { ContactSearchConfig } from '@/common/org/nonStaffApi'

/** Somebody in a directory, as the signed-in user may see them. */
export interface NonStaffPersonInfo {
  userId?: string
  userName?: string
  businessId: string
  detailStyleId?: string
  /** It is the user's own record. */
  self?: boolean
  friend?: boolean
  allowSendMessage?: boolean
  /** Only an `ACTIVE` identity takes part in friendship and chat; an `INACTIVE` one can be invited. */
  identityType?: string
}

const ACTIVE = '1'
const INACTIVE = '4'

export type PersonAction = 'apply' | 'chat' | 'remove' | 'invite'

/** What the foot of the page offers. Somebody who has only applied as a friend is no friend to remove. */
export function personActions(
  { self, friend, allowSendMessage, identityType }: NonStaffPersonInfo,
  isApplicant: boolean,
): PersonAction[] {
  if (self) return []
  if (identityType === INACTIVE) return ['invite']
  if (identityType !== ACTIVE) return []
  if (!friend) return ['apply']
  return [...(allowSendMessage ? ['chat' as const] : []), ...(isApplicant ? [] : ['remove' as const])]
}

/** An identity named as `id` counts before an applicant, and the user before nobody. */
export function questionFor(
  { detailCommand, applyDetailCommand }: ContactSearchConfig,
  named: { id?: string; applyIdentityId?: string },
  ownIdentityId?: string,
) {
  if (!named.id && named.applyIdentityId)
    return { command: applyDetailCommand, targetIdentityId: named.applyIdentityId }
  return { command: detailCommand, targetIdentityId: named.id || ownIdentityId }
}
