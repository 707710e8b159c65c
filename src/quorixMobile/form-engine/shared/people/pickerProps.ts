import type { ChosenUser, RoleEntry, SelectedUser, SelectedUserOrgan } from '@/common/types/people'

export interface PickerProps<Entry> {
  /** The unit whose tree is shown. */
  organObj?: { enterpriseId?: string; enterpriseName?: string }
  businessUrl?: string
  /** "checkbox": several. Anything else chooses one, which only "radio" names in the footer. */
  selectType?: string
  /** The code of a directory; the unit's staff unless given. */
  dataSource?: string
  /** Read once, and never written to. */
  selectedList?: Entry[]
}

export interface UserPickerProps extends PickerProps<SelectedUser> {
  /** With it every chosen person has a role: at first the first. */
  userRoleList?: RoleEntry[]
}

export interface UserPickerView extends UserPickerProps {
  onCancel?: () => void
  onChooseUser?: (chosen: ChosenUser[]) => void
}

export interface UserOrganPickerView extends PickerProps<SelectedUserOrgan> {
  onCancel?: () => void
  onChooseUser?: (chosen: SelectedUserOrgan[]) => void
}
