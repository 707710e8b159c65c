import type { LauncherGroup } from '../launcher'

const page = (route: string) => `/quorixMobile/nativeload/${route}`

export default {
  title: '图文与附件',
  subject: 'parts',
  order: 3,
  entries: [
    { name: '内部通知', icon: 'bullhorn-o', path: page('application/list/index/menu-bulletin') },
    { name: '新增通知', icon: 'add-o', path: page('businessAdd/menu-bulletin/2') },
    { name: '图文详情', icon: 'photo-o', path: page('businessdetails/bulletin/bulletin-1') },
    { name: '编辑图文', icon: 'edit', path: page('businessdetails/bulletin/bulletin-1/add') },
  ],
} satisfies LauncherGroup
