import { morePagesMenu } from '../../data/stylePages/feed/feedPages'
import { postLayouts } from '../../data/stylePages/feed/posts'
import { headBar } from '../headBar'
import type { StyleSample } from '../samples'

export default {
  name: '动态速览',
  about: 'The other card layouts of the record list: two columns, buttons behind “more”, a ranking.',
  order: 6,
  definition: {
    list: [headBar('伙伴动态', morePagesMenu('1')), postLayouts],
    config: { backgroundColor: '#f7f8fa' },
  },
} satisfies StyleSample
