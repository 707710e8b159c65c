import { htmlToText } from './textContent'

/** Matches rich text. A text from an editor always starts with one of these elements. */
const RICH_TEXT = /^\s*<(p|div|h[1-6]|ul|ol|table|blockquote|pre)[\s>]/i

/**
 * Returns rich text without its markup, for places that cannot display markup. A plain text is returned
 * unchanged, even if a member has typed angle brackets into it.
 */
export const withoutMarkup = (text: string): string =>
  RICH_TEXT.test(text) ? htmlToText(text).replace(/\s+/g, ' ').trim() : text
