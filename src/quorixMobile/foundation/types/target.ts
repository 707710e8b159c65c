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
