import { htmlToText } from './textContent'

/** An editor's text always begins with a block. */
const RICH_TEXT = /^\s*<(p|div|h[1-6]|ul|ol|table|blockquote|pre)[\s>]/i

/** Rich text for a place that draws none. Angle brackets that a member has typed into a plain field are shown. */
export const withoutMarkup = (text: string): string =>
  RICH_TEXT.test(text) ? htmlToText(text).replace(/\s+/g, ' ').trim() : text
