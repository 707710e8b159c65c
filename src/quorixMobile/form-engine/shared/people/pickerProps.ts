import type { ChosenUser, RoleEntry, SelectedUser, SelectedUserOrgan } from '@/common/types/people'

export interface PickerProps<Entry> {
  /** The unit whose organisations and people are displayed. */
  organObj?: { enterpriseId?: string; enterpriseName?: string }
  businessUrl?: string
  /**
   * With "checkbox", the user can select several entries. With any other value, the user can select only one.
   * With "radio", the name of the selected entry is also displayed in the footer.
   */
  selectType?: string
  /**
   * The code of the directory (a list of people) from which the user selects. The default is the directory of
   * the unit's own staff.
   */
  dataSource?: string
  /**
   * The entries that are selected when the picker opens. Later changes to this prop have no effect. The
   * picker never changes this list.
   */
  selectedList?: Entry[]
}

export interface UserPickerProps extends PickerProps<SelectedUser> {
  /** If set, each selected person has a role. The first role in this list is the default. */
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
