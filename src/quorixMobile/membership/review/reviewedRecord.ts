/** What the button's host hands over: the record as its list shows it. */
export interface ReviewedRecord {
  businessId?: string
  businessData?: { applyId?: string; keywordValue?: string }
}

/** The registry's id of the application that a record stands for. */
export const applyIdOf = ({ businessId = '', businessData }: ReviewedRecord) =>
  businessData?.applyId || businessId
