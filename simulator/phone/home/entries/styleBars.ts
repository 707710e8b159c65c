import type { LauncherGroup } from '../launcher'

const sample = (name: string, icon: string) => ({
  name,
  icon,
  path: `/styleGallery/?sample=${encodeURIComponent(name)}`,
})

export default {
  title: '样式筛选与分页',
  subject: 'portals',
  order: 4,
  entries: [
    { name: '设备台账', icon: 'filter-o', path: '/quorixMobile/style/page/style-equipment' },
    { name: '查找设备', icon: 'search', path: '/quorixMobile/style/page/style-equipment-search' },
    sample('客户现场', 'clock-o'),
    sample('分页列表', 'orders-o'),
  ],
} satisfies LauncherGroup
