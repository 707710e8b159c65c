import type { LauncherGroup } from '../launcher'

const sample = (name: string) => `/styleGallery/?sample=${encodeURIComponent(name)}`

export default {
  title: '样式样例',
  subject: 'portals',
  order: 7,
  entries: [
    { name: '样式容器', icon: 'apps-o', path: sample('容器') },
    {
      name: '数据源与故障',
      icon: 'warning-o',
      path: sample('数据源'),
      differs: { silent: 'One source always fails, so the working page has the same words.' },
    },
  ],
} satisfies LauncherGroup
