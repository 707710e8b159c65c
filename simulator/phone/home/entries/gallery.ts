import type { LauncherGroup } from '../launcher'

export default {
  title: '表单',
  subject: 'parts',
  order: 1,
  entries: [
    { name: '表单样例', isInTour: true, icon: 'edit', path: '/gallery/' },
    { name: '桌面日期控件', icon: 'calendar-o', path: '/quorixMobile/a' },
  ],
} satisfies LauncherGroup
