import type { SelectedOrgan, SelectedUser, SelectedUserOrgan } from '@/common/types/people'

/** A role that a selected person can have. The definition of a form or a scene lists the roles. */
export interface PickerRole {
  /** Stored as `roleType`. */
  name: string
  /** Displayed, and stored as `roleName`. */
  label: string
}

interface PickerSettings<Entry> {
  /** The entries that are selected when the picker opens. The picker does not change this list. */
  selectedList?: Entry[]
  /** "radio" for a single choice. With any other value, several entries can be selected. */
  selectType?: string
  /** The code of the directory from which the user chooses. If omitted, this is the unit's staff. */
  dataSource?: string
}

/**
 * "form" loads the directory that the administrator has chosen for the field. "scene" loads the organisations
 * that the user may see.
 */
interface WithSource {
  source?: 'form' | 'scene'
}

export interface UserSelectSettings extends PickerSettings<SelectedUser>, WithSource {
  /** If set, every selected person has one of these roles. New people get the first one. */
  userRoleList?: PickerRole[]
  /** These people cannot be chosen. */
  disabledList?: SelectedUser[]
  showTitle?: boolean
  /** If set, the user's friends are offered, too. */
  showFriend?: boolean
  /** If set, people whom the user normally may not see are offered, too. */
  outPermit?: boolean
  /**
   * "1": the user selects identities. A person who belongs to two units counts as two people. "2": the user
   * selects accounts. The same person then counts only once.
   */
  userType?: string
}

export interface OrganSelectSettings extends PickerSettings<SelectedOrgan>, WithSource {
  /**
   * If set, only organisations of this type are offered. All of them are displayed directly below their unit.
   */
  organType?: string
  /** If set, selected organisations are displayed with their path. */
  isAllPath?: boolean
}

export interface UserOrganSelectSettings extends PickerSettings<SelectedUserOrgan> {
  organType?: string
  disabledList?: SelectedUserOrgan[]
  showTitle?: boolean
}
