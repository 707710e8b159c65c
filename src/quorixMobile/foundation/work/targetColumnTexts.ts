import type { TargetTreeItem } from '../types/target'

const namesOf = (people: TargetTreeItem['leaderList']) => people?.map((one) => one.identityName).join(',')

/**
 * Returns the texts that a tree of targets shows beside each name: leaders, participants, planned start and
 * planned end.
 */
export const targetColumnTexts = (item: TargetTreeItem) =>
  [
    namesOf(item.leaderList),
    namesOf(item.partyList),
    item.itemPlanStartTime?.slice(0, 10),
    item.itemPlanEndTime?.slice(0, 10),
  ].map((text) => text || '--')
