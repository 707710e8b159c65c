import type { LauncherGroup } from '../launcher'

const PAGES = '/quorixMobile/nativeload'

export default {
  title: '位置与选择',
  subject: 'parts',
  order: 4,
  entries: [
    { name: '维保工单', icon: 'setting-o', path: `${PAGES}/application/list/index/menu-repair` },
    { name: '新增工单', icon: 'location-o', path: `${PAGES}/businessAdd/menu-repair/2` },
    { name: '工单详情', icon: 'description-o', path: `${PAGES}/businessdetails/repair/repair-1` },
    { name: '编辑工单', icon: 'edit', path: `${PAGES}/businessdetails/repair/repair-1/add` },
  ],
} satisfies LauncherGroup
