import { admissionResults } from '../../../data/admissions/results'
import type { LauncherGroup } from '../launcher'

const QUERY_PAGES = { firstYear: 'admissionResults', transfer: 'admissionssigntransfer' }

export default {
  title: '录取结果',
  subject: 'services',
  order: 2,
  entries: [
    {
      name: '小一录取结果',
      icon: 'search',
      path: `/quorixMobile/${QUERY_PAGES.firstYear}/mobile/0/haveToken`,
      signedInAs: 'identity-pupil-first',
    },
    ...admissionResults.map(({ name, pupil, family, planType }) => ({
      name,
      icon: 'award-o',
      path: `/quorixMobile/${QUERY_PAGES[family]}/mobile/${planType}/haveToken`,
      signedInAs: `identity-${pupil}`,
    })),
  ],
} satisfies LauncherGroup
