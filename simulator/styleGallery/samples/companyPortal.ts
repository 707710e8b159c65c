/*
 * Offers the company portal as a sample with `order` 1, after `withoutPinnedBar` has adapted the
 * shared page definition for the gallery.
 */
import { companyPortal } from '../../data/stylePages/portals/company'
import { withoutPinnedBar } from '../../data/stylePages/portals/pieces'
import type { StyleSample } from '../samples'

export default {
  name: '公司门户',
  about:
    'A carousel of records, dated notices, news and lists in tabs. A tap takes a record’s unread mark away.',
  order: 1,
  definition: withoutPinnedBar(companyPortal),
} satisfies StyleSample
