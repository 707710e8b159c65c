/** The record of an application, as the list displays it. The component with the review button passes it. */
export interface ReviewedRecord {
  businessId?: string
  businessData?: { applyId?: string; keywordValue?: string }
}

/** Returns the id that the application has in the registry. */
export const applyIdOf = ({ businessId = '', businessData }: ReviewedRecord) =>
  businessData?.applyId || businessId
