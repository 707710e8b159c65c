/** The record that is charged for. */
export interface PayBusinessInfo {
  businessId: string
  businessName?: string
  applicationId?: string
  /** The record's menu. */
  moduleId: string
}
