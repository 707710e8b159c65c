/**
 * Returns the `maxlength` of a text field. If the stored text is longer than the limit, its own length is
 * returned. Otherwise the field would cut the text as soon as it is displayed, and the next save would lose
 * the rest.
 */
export const maxLengthFor = (limit: number, stored?: string | number | null): number =>
  Math.max(limit, String(stored ?? '').length)
