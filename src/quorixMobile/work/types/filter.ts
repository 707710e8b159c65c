// The filters that the filter sheets return to their lists.
import type { SelectedUser } from '@/common/types/people'
import type { TimeChoice, TimePresetCode } from '@/quorixMobile/foundation/filters/timePresets'
import type { WorkMenu } from './category'

/** The filter for one tab of the work collection. A saved search contains it as JSON text. */
export interface WorkFilter {
  workTitle: string
  leaderList: SelectedUser[]
  partList: SelectedUser[]
  createList: SelectedUser[]
  startEndResult: Partial<TimeChoice>
  /**
   * The condition for the time at which the work was created. The filter sheet has no field for it, so the
   * sheet returns the value unchanged.
   */
  createdResult: Partial<TimeChoice>
  selectMenuList: WorkMenu[]
  /**
   * The selected categories that have no menus (see `FIXED_CATEGORIES`). `menuId` contains the id of the
   * category.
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
