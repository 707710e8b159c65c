// What the filter sheets hand to their lists.
import type { SelectedUser } from '@/common/types/people'
import type { TimeChoice, TimePresetCode } from '@/quorixMobile/foundation/filters/timePresets'
import type { WorkMenu } from './category'

/** The conditions of one tab of the collection. As JSON text it is a saved search. */
export interface WorkFilter {
  workTitle: string
  leaderList: SelectedUser[]
  partList: SelectedUser[]
  createList: SelectedUser[]
  startEndResult: Partial<TimeChoice>
  /** No control sets it: it only travels along. */
  createdResult: Partial<TimeChoice>
  selectMenuList: WorkMenu[]
  /** Fixed categories, with their id as `menuId`. */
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
  /** "1" with child targets, "0" without, empty when not chosen. */
  showChildren: string
  selectedMenuList: WorkMenu[]
  selectStatusList: { statusName: string; status: string }[]
}
