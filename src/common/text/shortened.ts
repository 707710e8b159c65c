const LONGEST = 300

/**
 * Returns the first 300 characters of a title, for use in a list. Some titles have a hundred thousand
 * characters, and displaying them would block the page.
 */
export const shortened = (title: string): string =>
  // Some characters, such as emojis, consist of two parts. If the cut has split one, the remaining half is
  // removed.
  title.length > LONGEST ? `${title.slice(0, LONGEST).replace(/[\uD800-\uDBFF]$/, '')}…` : title
