import { iconButtons } from '../../data/stylePages/portals/iconButtons'
import type { StyleSample } from '../samples'

export default {
  name: '图标与按钮',
  about: 'One button behind the star, three behind the dots, and a picture behind the code.',
  order: 7,
  definition: iconButtons,
  objectParam: {
    styleType: '2',
    menuId: 'menu-customer',
    instantRoute: 'customer',
    businessId: 'customer-1',
  },
} satisfies StyleSample
