/** A work result: a report on what somebody has achieved, which is also a record. */
export interface WorkResultItem {
  reportId: string
  businessId: string
  menuId?: string
  businessTypeName?: string
  /** May hold markup. */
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
