import { removeHTMLTag } from '@/common/text/removeHTMLTag'

/**
 * Returns whether a description has visible content: a text, a picture or a video. Empty HTML elements do not
 * count.
 */
export const hasContent = (markup = '') => /<(img|video)\b/i.test(markup) || removeHTMLTag(markup) !== ''
