import type { LauncherGroup } from '../launcher'

export default {
  title: '共用部件',
  order: 90,
  entries: [{ name: '文件上传', icon: 'upgrade', path: '/pieces/upload' }],
} satisfies LauncherGroup
