/** The record of an application to join. It is passed by the component that contains the review button. */
export interface ReviewedRecord {
  businessId?: string
  businessData?: { applyId?: string; keywordValue?: string }
}

/** Returns the id under which the registry has stored the user's application to join. */
export const applyIdOf = ({ businessId = '', businessData }: ReviewedRecord): string =>
  businessData?.applyId || businessId
