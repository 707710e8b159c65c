import { withoutPinnedBar } from '../../data/stylePages/portals/pieces'
import { schoolPortal } from '../../data/stylePages/portals/school'
import { SCHOOL } from '../../world/seeds/units'
import type { StyleSample } from '../samples'

export default {
  name: '学校门户',
  about: 'Another unit’s page as a visitor sees it: its records come through the public endpoints.',
  order: 2,
  definition: withoutPinnedBar(schoolPortal),
  objectParam: { viewType: '1', enterpriseId: SCHOOL },
} satisfies StyleSample
