/** A link between two items in trees of targets. It was created from the source item to the target item. */
export interface TargetBinding {
  id: string
  sourceItemId: string
  sourceItemName: string
  /** The names of all items from the root down to this item, as one text. */
  sourceAllPathName?: string
  targetItemId: string
  targetItemName: string
  targetAllPathName?: string
}

export interface TargetBindingLists {
  myBindingList?: TargetBinding[] | null
  /** The links that were created from other items to this one. */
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

/** A row in a tree of targets. The tree is loaded level by level. */
export interface TargetTreeItem {
  itemId: string
  itemName: string
  leaderList?: { identityName: string }[] | null
  partyList?: { identityName: string }[] | null
  itemPlanStartTime?: string
  itemPlanEndTime?: string
  childrenList?: TargetTreeItem[] | null
  hasChildren?: boolean
  /** True if the children are already in `childrenList`. */
  hasLoadChildren?: boolean
  workPath?: string
}
