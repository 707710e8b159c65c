import { removeHTMLTag } from '@/common/text/removeHTMLTag'

/**
 * Returns whether a description has anything to show. Empty HTML elements do not count. A picture or a video
 * counts even without text.
 */
export const hasContent = (markup = '') => /<(img|video)\b/i.test(markup) || removeHTMLTag(markup) !== ''
