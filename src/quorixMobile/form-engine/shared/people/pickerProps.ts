import type { ChosenUser, RoleEntry, SelectedUser, SelectedUserOrgan } from '@/common/types/people'

export interface PickerProps<Entry> {
  /** The unit whose organisations and people are displayed. */
  organObj?: { enterpriseId?: string; enterpriseName?: string }
  businessUrl?: string
  /**
   * "checkbox": the user can choose several entries. Any other value: only one. With "radio" the name of this
   * entry is displayed in the footer.
   */
  selectType?: string
  /** The code of the directory that is displayed. If omitted, it is the directory of the unit's own staff. */
  dataSource?: string
  /**
   * The entries that are selected when the picker opens. Later changes to this prop have no effect, and the
   * picker does not change the list.
   */
  selectedList?: Entry[]
}

export interface UserPickerProps extends PickerProps<SelectedUser> {
  /**
   * If set, every chosen person has a role. It is the first role of this list until the user chooses another.
   */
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
