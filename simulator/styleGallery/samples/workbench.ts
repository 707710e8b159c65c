import { workbench } from '../../data/stylePages/portals/company'
import { withoutPinnedBar } from '../../data/stylePages/portals/pieces'
import type { StyleSample } from '../samples'

export default {
  name: '我的常用',
  about: 'Press 管理 to remove shortcuts, or to pick and save new ones for either unit.',
  order: 6,
  definition: withoutPinnedBar(workbench),
} satisfies StyleSample
