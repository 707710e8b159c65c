import { landing } from '../../data/stylePages/portals/landing'
import { withoutPinnedBar } from '../../data/stylePages/portals/pieces'
import type { StyleSample } from '../samples'

export default {
  name: '打开应用',
  about: 'The mock-up of a personal page, and the button that leads to the app or its download.',
  order: 8,
  definition: withoutPinnedBar(landing),
} satisfies StyleSample
