import { postFeed } from '../../data/stylePages/feed/posts'
import type { StyleSample } from '../samples'

export default {
  name: '伙伴动态',
  about:
    'Search, filter, sort and page 300 posts. Follow a unit, and all its posts say so; buttons go by status and values.',
  order: 5,
  definition: { list: [postFeed], config: { backgroundColor: '#f7f8fa' } },
} satisfies StyleSample
