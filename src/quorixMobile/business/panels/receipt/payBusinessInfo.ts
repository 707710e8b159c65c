/** The record for which somebody has to pay. */
export interface PayBusinessInfo {
  businessId: string
  businessName?: string
  applicationId?: string
  /** The id of the record's menu. */
  moduleId: string
}
