/** The record of an application to join. It is passed by the component that contains the review button. */
export interface ReviewedRecord {
  businessId?: string
  businessData?: { applyId?: string; keywordValue?: string }
}

/** Returns the id that the application has in the registry. */
export const applyIdOf = ({ businessId = '', businessData }: ReviewedRecord) =>
  businessData?.applyId || businessId
