import type { TargetTreeItem } from '../types/target'

const namesOf = (people: TargetTreeItem['leaderList']) => people?.map((one) => one.identityName).join(',')

/**
 * Returns the texts beside the name of a target (a goal) in a tree: the leaders, the participants, the
 * planned start and the planned end.
 */
export const targetColumnTexts = (item: TargetTreeItem): string[] =>
  [
    namesOf(item.leaderList),
    namesOf(item.partyList),
    item.itemPlanStartTime?.slice(0, 10),
    item.itemPlanEndTime?.slice(0, 10),
  ].map((text) => text || '--')
