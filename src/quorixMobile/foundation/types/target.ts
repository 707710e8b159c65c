/**
 * A link from one target (goal) to another. The fields `source…` describe the target on which the user
 * created the link. The fields `target…` describe the target that the user then selected.
 */
export interface TargetBinding {
  id: string
  sourceItemName: string
  /** The names of all items from the top of the tree down to the source item, as one text. */
  sourceAllPathName?: string
  targetItemName: string
  targetAllPathName?: string
}

export interface TargetBindingLists {
  myBindingList?: TargetBinding[] | null
  /** The links from other targets to this target. */
  bindingMeList?: TargetBinding[] | null
}

export interface TargetDescribe {
  itemDescribe?: string
  itemDescribeHtml?: string
}

export interface TargetLogEntry {
  richText?: string
  operationDate?: string
}

/** A row in a tree of targets (goals). The tree is loaded level by level. */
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
