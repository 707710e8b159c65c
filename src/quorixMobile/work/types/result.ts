/** A work result: a report on what somebody has achieved. It is also stored as a record. */
export interface WorkResultItem {
  reportId: string
  businessId: string
  menuId?: string
  businessTypeName?: string
  /** May contain HTML. */
  reportContent?: string
  identityName?: string
  createDate?: string
  projectName?: string
  targetPath?: string
  /** The JSON text of a list of {`key`, `value`}. */
  formDataJson?: string
  endTime?: string
  taskStatus?: string
}
