// People and organisations as pickers hand them back and as records store them.

/** The `type` of a row of a unit's tree, and of a `SelectedUserOrgan`. */
export const ORGAN = '1'
export const PERSON = '2'

export interface RoleEntry {
  value: string
  name: string
}

/** What the people picker hands back. */
export interface ChosenUser {
  /** The identity's id. */
  id: string
  name: string
  userId?: string
  /** A file id. */
  photo?: string
  roleType?: string
  roleName?: string
}

export interface SelectedUser {
  identityId: string
  /** Some entries that were chosen on a phone have the identity's id here only. */
  id?: string
  userId?: string
  userName: string
  userPhoto?: string
  /** The path of the person's organisation, then the name. */
  userNames?: string
  roleType?: string
  roleName?: string
  /** Where the desktop's picker found the person: "organ", "usual" or "friend". */
  userType?: string
}

export interface SelectedOrgan {
  organId: string
  /** The same, as the desktop form writes it. */
  id?: string
  /** From the unit down, joined by ",". Presets and fills write none. */
  organIds?: string
  organName: string
  /** Joined by "/" from below the unit down, or by " / " from the unit down where the desktop form wrote it. */
  organNames?: string
}

export interface SelectedUserOrgan {
  id: string
  name: string
  photo?: string
  type: string
  /** These two are written by the desktop form. */
  identityId?: string
  userPhoto?: string
  roleName?: string
}
