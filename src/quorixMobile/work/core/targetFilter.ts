import type { SelectedUser } from '@/common/types/people'
import { ANY_TIME, timeCodeCondition, type TimeFilter } from '@/quorixMobile/foundation/filters/timePresets'
import type { WorkMenu } from '../types/category'
import type { TargetFilter } from '../types/filter'
import { TARGET_STATUSES } from './targetStatus'

/** Returns the initial values of the target list's filter panel: nothing is selected. */
export const noTargetChoices = () => ({
  menus: [] as WorkMenu[],
  creators: [] as SelectedUser[],
  leaders: [] as SelectedUser[],
  participants: [] as SelectedUser[],
  time: ANY_TIME,
  finishTime: ANY_TIME,
  statuses: [] as string[],
  showChildren: '',
})

const conditionOf = (time: TimeFilter) =>
  timeCodeCondition(time.specificCondition, time.minTime, time.maxTime)

const statusRecords = (code: string) =>
  TARGET_STATUSES.filter(({ value }) => value === code).map(({ name }) => ({
    statusName: name,
    status: code,
  }))

/** Converts the choices in the filter panel into the filter of the target list. */
export function targetFilterOf(choices: ReturnType<typeof noTargetChoices>): TargetFilter {
  const time = conditionOf(choices.time)
  const finish = conditionOf(choices.finishTime)
  return {
    specificCondition: choices.time.specificCondition,
    showStartTime: time.startTime,
    showEndTime: time.endTime,
    selectedCreateUserList: choices.creators,
    selectedLeaderUserList: choices.leaders,
    selectedPartyUserList: choices.participants,
    specificConditionFinish: choices.finishTime.specificCondition,
    showStartTimeFinish: finish.startTime,
    showEndTimeFinish: finish.endTime,
    showChildren: choices.showChildren,
    selectedMenuList: choices.menus,
    selectStatusList: choices.statuses.flatMap(statusRecords),
  }
}
