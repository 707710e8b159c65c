const LONGEST = 300

/** A title as far as anybody reads it in a list. Laying out a colleague's hundred thousand letters would hold it up. */
export const shortened = (title: string): string =>
  // No half of a character is left at the end.
  title.length > LONGEST ? `${title.slice(0, LONGEST).replace(/[\uD800-\uDBFF]$/, '')}…` : title
