import { postPage } from '../../data/stylePages/feed/feedPages'
import type { StyleSample } from '../samples'

export default {
  name: '动态详情',
  about: 'A record’s buttons: one whose look follows a value, and a list that goes by the status.',
  order: 8,
  definition: { list: postPage, config: { backgroundColor: '#f7f8fa' } },
  objectParam: { styleType: '2', instantRoute: 'feed', menuId: 'menu-feed', businessId: 'feed-1' },
} satisfies StyleSample
