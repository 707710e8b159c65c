import { crumbs, siteMenu } from '../../data/stylePages/portals/navigationWidgets'
import { schoolFacts } from '../../data/stylePages/portals/schoolFacts'
import { SCHOOL } from '../../world/seeds/units'
import { headBar } from '../headBar'
import type { StyleSample } from '../samples'

export default {
  name: '学校概况',
  about: 'An inner page of a portal, with the site’s menu and the crumbs that lead to it.',
  order: 3,
  definition: {
    list: [headBar('明德中学', siteMenu), crumbs, ...schoolFacts],
    config: { backgroundColor: '#f7f8fa', initParams: { currentNavigationId: 'nav-about' } },
  },
  objectParam: { viewType: '1', enterpriseId: SCHOOL },
} satisfies StyleSample
