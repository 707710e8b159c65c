import { unitPage, unitSources } from '../../data/stylePages/feed/unit'
import type { StyleSample } from '../samples'

export default {
  name: '单位主页',
  about: 'A unit’s card, and two paged data sources: steps and video cards.',
  order: 7,
  definition: { list: unitPage, config: { ...unitSources, backgroundColor: '#f7f8fa' } },
} satisfies StyleSample
