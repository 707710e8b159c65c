import type { TargetTreeItem } from '../types/target'

const namesOf = (people: TargetTreeItem['leaderList']) => people?.map((one) => one.identityName).join(',')

/** What a tree of targets shows beside the names: leaders, participants, planned start and end. */
export const targetColumns = (item: TargetTreeItem) =>
  [
    namesOf(item.leaderList),
    namesOf(item.partyList),
    item.itemPlanStartTime?.slice(0, 10),
    item.itemPlanEndTime?.slice(0, 10),
  ].map((text) => text || '--')
