// Prepares the people and organisations that the member picker offers, and converts a chosen person for the
// request.
import { ORGAN, PERSON } from '@/common/types/people'
import type { HandoverUser, OrganTreeItem, UnitRoot } from './handoverTypes'

export interface PickedMember {
  /** The user id. */
  id: string
  identityId: string
  userName: string
  photo?: string
}

export const isOrgan = ({ type }: OrganTreeItem) => type === ORGAN

/** Returns the organisations first, then the people. Entries of other types are left out. */
export const organsThenPeople = (entries: OrganTreeItem[]): OrganTreeItem[] => [
  ...entries.filter(isOrgan),
  ...entries.filter(({ type }) => type === PERSON),
]

/**
 * Returns the top organisation of the current unit. If there is none for this unit, returns the first one in
 * the list.
 */
export function rootOfUnitOrFirst(roots: UnitRoot[], unitId: string | undefined): UnitRoot | undefined {
  const own = roots.find(({ id, enterpriseId }) => (enterpriseId ?? id) === unitId)
  return own ?? roots[0]
}

export const pickedMember = ({ id, userId, identityId, userName, photo }: OrganTreeItem): PickedMember => ({
  id: userId || id,
  identityId: identityId ?? '',
  userName: userName ?? '',
  photo,
})

export const handoverUser = ({ id, userName, identityId }: PickedMember): HandoverUser => ({
  userId: id,
  userName,
  userIdentityId: identityId,
})
