import { BLUE, text } from '../../data/stylePages/customers/pieces'
import { schoolFacts } from '../../data/stylePages/portals/schoolFacts'
import { crumbs, siteMenu } from '../../data/stylePages/portals/waysOn'
import { SCHOOL } from '../../world/seeds/units'
import { column, grid } from '../design'
import type { StyleSample } from '../samples'

const middle = { flex: true, align: 'center', height: 46, heightUnit: 'px' }
const name = text('name', '明德中学', { fontColor: '#ffffff', fontSize: 17, fontWeight: 600, marginLeft: 16 })
const head = grid(
  'head',
  [column([name], { ...middle, span: 21 }), column([siteMenu], { ...middle, justify: 'center', span: 3 })],
  { backgroundColor: BLUE },
)

export default {
  name: '学校概况',
  about: 'An inner page of a portal, with the site’s menu and the crumbs that lead to it.',
  order: 3,
  definition: {
    list: [head, crumbs, ...schoolFacts],
    config: { backgroundColor: '#f5f6f8', initParams: { currentNavigationId: 'nav-about' } },
  },
  objectParam: { viewType: '1', enterpriseId: SCHOOL },
} satisfies StyleSample
