import { COMPANY } from '../../../world/seeds/units'
import type { LauncherGroup } from '../launcher'

const earlierPath = [{ organId: 'organ-sales', organName: '销售部', parentId: COMPANY }]

export default {
  title: '机构选择',
  subject: 'units',
  order: 6,
  entries: [
    {
      name: '选择一个机构',
      icon: 'cluster-o',
      path: `/quorixMobile/organselect/mobile/noToken/{business}/${COMPANY}/青禾科技有限公司`,
    },
    {
      name: '逐级选择机构',
      icon: 'guide-o',
      path: '/quorixMobile/organselect/noToken',
      params: { organId: COMPANY, domainGatewayUrl: '{business}', element: '{}' },
    },
    {
      name: '修改已选机构',
      icon: 'edit',
      path: '/quorixMobile/organselect/noToken',
      params: {
        organId: COMPANY,
        domainGatewayUrl: '{business}',
        element: JSON.stringify({ organList: earlierPath }),
      },
    },
  ],
} satisfies LauncherGroup
