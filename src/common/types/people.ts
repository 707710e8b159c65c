// The data of people and organisations, as pickers return it and as records store it.

/** The values of `type` in a `SelectedUserOrgan` and in the rows of a unit's tree. */
export const ORGAN = '1'
export const PERSON = '2'

/** A role that a person can have in a form, such as the person in charge. */
export interface RoleEntry {
  value: string
  name: string
}

/** A person, as the people picker returns it. */
export interface ChosenUser {
  /** The id of the person's identity. */
  id: string
  name: string
  userId?: string
  /** The file id of the picture, not its address. */
  photo?: string
  roleType?: string
  roleName?: string
}

/** A person, as forms and other records store them. */
export interface SelectedUser {
  identityId: string
  /** The same value as `identityId`. Some entries that were chosen on a phone have only `id`. */
  id?: string
  userId?: string
  userName: string
  userPhoto?: string
  /** The path of the person's organisation, followed by the person's name. */
  userNames?: string
  roleType?: string
  roleName?: string
  /** The tab of the desktop picker in which the person was chosen: "organ", "usual" or "friend". */
  userType?: string
}

/** An organisation, as pickers return it and records store it. */
export interface SelectedOrgan {
  organId: string
  /** The same value as `organId`. Only written by the desktop form. */
  id?: string
  /**
   * The ids of all organisations from the unit down to this one, joined by ",". Missing if the organisation
   * was found by name, preset, or filled in automatically.
   */
  organIds?: string
  organName: string
  /**
   * The names of the organisations on the path. Phones write "A/B", without the unit. The desktop form writes
   * "Unit / A / B".
   */
  organNames?: string
}

/** A person or an organisation, for fields in which the user can choose both. */
export interface SelectedUserOrgan {
  id: string
  name: string
  photo?: string
  type: string
  /** Only the desktop form writes `identityId` and `userPhoto`. */
  identityId?: string
  userPhoto?: string
  roleName?: string
}
