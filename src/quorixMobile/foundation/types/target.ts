/** One item has bound another. */
export interface TargetBinding {
  id: string
  sourceItemId: string
  sourceItemName: string
  /** The names from the root down, as one text. */
  sourceAllPathName?: string
  targetItemId: string
  targetItemName: string
  targetAllPathName?: string
}

export interface TargetBindingLists {
  myBindingList?: TargetBinding[] | null
  /** Those in which another item has bound this one. */
  bindingMeList?: TargetBinding[] | null
}

export interface TargetDescribe {
  itemId: string
  itemDescribe?: string
  itemDescribeHtml?: string
}

export interface TargetLogEntry {
  richText?: string
  operationDate?: string
}

/** A row of a tree of targets, which is fetched level by level. */
export interface TargetTreeItem {
  itemId: string
  itemName: string
  leaderList?: { identityName: string }[] | null
  partyList?: { identityName: string }[] | null
  itemPlanStartTime?: string
  itemPlanEndTime?: string
  childrenList?: TargetTreeItem[] | null
  hasChildren?: boolean
  /** `childrenList` holds the children already. */
  hasLoadChildren?: boolean
  workPath?: string
}
