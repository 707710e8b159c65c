/**
 * The `maxlength` of a field: a stored text that is longer stays whole until somebody types in it. The field would
 * cut it as soon as it is drawn, and the next save would lose the rest.
 */
export const roomFor = (limit: number, stored?: string | number | null) =>
  Math.max(limit, String(stored ?? '').length)
