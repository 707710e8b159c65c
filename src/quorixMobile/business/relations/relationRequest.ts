export const relationTypeNames = {
  '1': '评论',
  '2': '总结',
  '3': '通知',
  '4': '报告',
  '5': '关联业务',
  '6': '派单',
}

export type RelationType = keyof typeof relationTypeNames

/** Which kind of record is to be added, and to what. */
export interface RelationRequest {
  relationType: RelationType
  /** The menu of the record that receives it. */
  menuId: string
  assembleParams?: { businessId?: string; dataSource?: string }
  parentBusinessId?: string
  targetId?: string
  /** The host's own marker; it comes back with `saveAfter`. */
  key?: string
}
