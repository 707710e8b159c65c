// Between the rows of a picker and the entries of a field's value.
import { organAtPath } from '@/common/org/organAtPath'
import {
  ORGAN,
  PERSON,
  type ChosenUser,
  type SelectedUser,
  type SelectedUserOrgan,
} from '@/common/types/people'
import type { FavouriteContact, PickerTreeNode } from '../../runtime/api/peopleApi'

/** The desktop form stores the identity's id under both names, the phone form under one of them. */
export const identityOf = ({ identityId, id }: { identityId?: string; id?: string }) => identityId || id

export const joinNames = (names: (string | undefined)[]) => names.filter(Boolean).join('、')

export function toChosenUser(user: SelectedUser): ChosenUser {
  const { identityId: id, userName: name, userId, userPhoto: photo, roleType, roleName } = user
  const role = roleType === undefined && roleName === undefined ? {} : { roleType, roleName }
  return { id, name, userId, photo, ...role }
}

/** Someone who stays in the field keeps the path that was looked up: it is not asked for a second time. */
export function toSelectedUser(
  { id, userId, name, photo }: ChosenUser,
  before: SelectedUser[],
): SelectedUser {
  const userNames = before.find(({ identityId }) => identityId === id)?.userNames
  return { identityId: id, userId, userName: name, userPhoto: photo, ...(userNames && { userNames }) }
}

export const contactAsPerson = (contact: FavouriteContact): PickerTreeNode => ({
  id: contact.identityId,
  name: contact.identityName,
  userId: contact.userId,
  photo: contact.identityPhoto,
})

/** Stands behind the name of someone who belongs to another unit than the user's. */
export function noteOfUnit(
  { enterpriseId, enterpriseName }: { enterpriseId?: string; enterpriseName?: string },
  ownUnitId: string | undefined,
) {
  return enterpriseId && enterpriseId !== ownUnitId && enterpriseName ? `(${enterpriseName})` : ''
}

export const toSelectedOrgan = (organ: PickerTreeNode, ancestors: PickerTreeNode[]) =>
  organAtPath([...ancestors, organ].map(({ id, name }) => ({ organId: id, organName: name })))

export const toUserOrgan = ({ id, name, photo, type }: PickerTreeNode): SelectedUserOrgan =>
  type === PERSON ? { id, name, photo, type } : { id, name, type: ORGAN }

/** What is neither a person nor an organisation is left out. */
export const peopleFirst = (entries: SelectedUserOrgan[]) =>
  [PERSON, ORGAN].flatMap((kind) => entries.filter(({ type }) => type === kind))
