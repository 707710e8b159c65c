// Converts people and organisations between two formats: the rows of a picker, and the entries that a form
// field stores.
import { lastOrganOf } from '@/common/org/lastOrganOf'
import {
  ORGAN,
  PERSON,
  type ChosenUser,
  type SelectedUser,
  type SelectedUserOrgan,
} from '@/common/types/people'
import type { FavouriteContact, PickerTreeNode } from '../../runtime/api/peopleApi'

/**
 * Returns the identity id of a person (the id as a member of a unit). The desktop form stores it in both
 * properties, the phone form in only one of them.
 */
export const identityOf = ({ identityId, id }: { identityId?: string; id?: string }): string | undefined =>
  identityId || id

export const joinNames = (names: (string | undefined)[]): string => names.filter(Boolean).join('、')

export function toChosenUser(user: SelectedUser): ChosenUser {
  const { identityId: id, userName: name, userId, userPhoto: photo, roleType, roleName } = user
  const role = roleType === undefined && roleName === undefined ? {} : { roleType, roleName }
  return { id, name, userId, photo, ...role }
}

/**
 * Converts a person from the picker to an entry of the field's value. If the person was already selected
 * before, the entry keeps its other properties, which the picker does not know. For example, a role
 * (`roleType`) that was assigned on the desktop.
 */
export function toSelectedUser(
  { id, userId, name, photo }: ChosenUser,
  before: SelectedUser[],
): SelectedUser {
  const stored = before.find(({ identityId }) => identityId === id)
  return { ...stored, identityId: id, userId, userName: name, userPhoto: photo }
}

export const contactAsPerson = (contact: FavouriteContact): PickerTreeNode => ({
  id: contact.identityId,
  name: contact.identityName,
  userId: contact.userId,
  photo: contact.identityPhoto,
})

/**
 * Returns the name of the person's unit in brackets, for display after the person's name. If the person
 * belongs to the same unit as the user, returns "".
 */
export function noteOfUnit(
  { enterpriseId, enterpriseName }: { enterpriseId?: string; enterpriseName?: string },
  ownUnitId: string | undefined,
): string {
  return enterpriseId && enterpriseId !== ownUnitId && enterpriseName ? `(${enterpriseName})` : ''
}

export const toSelectedOrgan = (organ: PickerTreeNode, ancestors: PickerTreeNode[]) =>
  lastOrganOf([...ancestors, organ].map(({ id, name }) => ({ organId: id, organName: name })))

export const toUserOrgan = ({ id, name, photo, type }: PickerTreeNode): SelectedUserOrgan =>
  type === PERSON ? { id, name, photo, type } : { id, name, type: ORGAN }

/** Returns the people, then the organisations. Leaves out all other entries. */
export const peopleFirst = (entries: SelectedUserOrgan[]): SelectedUserOrgan[] =>
  [PERSON, ORGAN].flatMap((kind) => entries.filter(({ type }) => type === kind))
