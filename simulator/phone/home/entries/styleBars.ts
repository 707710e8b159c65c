import type { LauncherGroup } from '../launcher'

export default {
  title: '样式筛选',
  subject: 'portals',
  order: 4,
  entries: [
    { name: '设备台账', icon: 'filter-o', path: '/quorixMobile/style/page/style-equipment' },
    { name: '查找设备', icon: 'search', path: '/quorixMobile/style/page/style-equipment-search' },
  ],
} satisfies LauncherGroup
