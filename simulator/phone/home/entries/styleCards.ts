import type { LauncherGroup } from '../launcher'

const page = (name: string, icon: string, path: string) => ({
  name,
  icon,
  path: `/quorixMobile/style/${path}`,
})

export default {
  title: '样式卡片与设备',
  subject: 'portals',
  order: 5,
  entries: [
    page('设备检验', 'passed', 'page/style-devices'),
    page('检验计划', 'todo-list-o', 'page/style-inspections'),
    page('图文动态', 'photo-o', 'businessdetails/style-picture-post/feed/feed-1'),
  ],
} satisfies LauncherGroup
