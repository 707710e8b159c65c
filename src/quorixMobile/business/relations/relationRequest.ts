export const relationTypeNames = {
  '1': '评论',
  '2': '总结',
  '3': '通知',
  '4': '报告',
  '5': '关联业务',
  '6': '派单',
}

export type RelationType = keyof typeof relationTypeNames

/** The type of entry that the user adds, and the record to which it is added. */
export interface RelationRequest {
  relationType: RelationType
  /** The menu of the record to which the entry is added. */
  menuId: string
  assembleParams?: { businessId?: string; dataSource?: string }
  parentBusinessId?: string
  targetId?: string
  /** Any value that the caller needs to recognise this request. It is returned with the event `saveAfter`. */
  key?: string
}
