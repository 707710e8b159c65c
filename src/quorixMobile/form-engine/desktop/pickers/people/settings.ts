import type { SelectedOrgan, SelectedUser, SelectedUserOrgan } from '@/common/types/people'

/** A role as a field's designer or a scene names it. */
export interface PickerRole {
  /** Stored as `roleType`. */
  name: string
  /** Shown, and stored as `roleName`. */
  label: string
}

interface PickerSettings<Entry> {
  /** Chosen before. Never written to. */
  selectedList?: Entry[]
  /** "radio" chooses one; anything else several. */
  selectType?: string
  /** The code of a directory; the unit's staff unless given. */
  dataSource?: string
}

/** A field asks the directory that its designer chose, a scene the organisations that its user may see. */
interface WithSource {
  source?: 'form' | 'scene'
}

export interface UserSelectSettings extends PickerSettings<SelectedUser>, WithSource {
  /** With it every chosen person has a role: at first the first. */
  userRoleList?: PickerRole[]
  /** These people cannot be chosen. */
  disabledList?: SelectedUser[]
  showTitle?: boolean
  /** Offers the user's friends too. */
  showFriend?: boolean
  /** Also offers people whom the user may not see otherwise. */
  outPermit?: boolean
  /** "1": people are identities of units. "2": they are users, of all units. */
  userType?: string
}

export interface OrganSelectSettings extends PickerSettings<SelectedOrgan>, WithSource {
  /** Only organisations of this type; they all stand directly below their unit. */
  organType?: string
  /** Names the chosen ones by their path. */
  isAllPath?: boolean
}

export interface UserOrganSelectSettings extends PickerSettings<SelectedUserOrgan> {
  organType?: string
  disabledList?: SelectedUserOrgan[]
  showTitle?: boolean
}
