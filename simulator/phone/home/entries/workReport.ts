import type { LauncherGroup } from '../launcher'

export default {
  title: '工作汇报',
  subject: 'work',
  order: 8,
  entries: [
    { name: '汇报', icon: 'bar-chart-o', path: '/quorixMobile/workmanager/workreport' },
    {
      name: '目标报告',
      icon: 'description-o',
      path: '/quorixMobile/targetreport/mobile/item-2/category-sales/:token',
    },
  ],
} satisfies LauncherGroup
