// The filters that the filter sheets return to their lists.
import type { SelectedUser } from '@/common/types/people'
import type { TimeChoice, TimePresetCode } from '@/quorixMobile/foundation/filters/timePresets'
import type { WorkMenu } from './category'

/**
 * The filter for one tab of the work collection page (a user's list of records, tasks, targets and chats). A
 * saved search contains this filter as JSON text.
 */
export interface WorkFilter {
  workTitle: string
  leaderList: SelectedUser[]
  partList: SelectedUser[]
  createList: SelectedUser[]
  startEndResult: Partial<TimeChoice>
  /**
   * The time range in which the work was created. The filter sheet has no field for it. If a saved search
   * contains a time range, the sheet keeps it until the user resets the filter.
   */
  createdResult: Partial<TimeChoice>
  selectMenuList: WorkMenu[]
  /**
   * The selected fixed categories, such as "all tasks" (see `FIXED_CATEGORIES`). They are not menus, but
   * `menuId` contains the id of the category.
   */
  selectMenuListOther: WorkMenu[]
  statusList: string[]
}

export interface AssembleSearch {
  id: string
  searchJson?: string
}

export interface TargetFilter {
  specificCondition: TimePresetCode
  showStartTime: string
  showEndTime: string
  selectedCreateUserList: SelectedUser[]
  selectedLeaderUserList: SelectedUser[]
  selectedPartyUserList: SelectedUser[]
  specificConditionFinish: TimePresetCode
  showStartTimeFinish: string
  showEndTimeFinish: string
  /** "1": with child targets. "0": without them. Empty: the user has not chosen. */
  showChildren: string
  selectedMenuList: WorkMenu[]
  selectStatusList: { statusName: string; status: string }[]
}
