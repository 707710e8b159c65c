import { removeHTMLTag } from '@/common/text/removeHTMLTag'

/** Markup around nothing is no description; a picture or a video alone is one. */
export const hasContent = (markup = '') => /<(img|video)\b/i.test(markup) || removeHTMLTag(markup) !== ''
