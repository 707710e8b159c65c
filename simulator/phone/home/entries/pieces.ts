import type { LauncherGroup } from '../launcher'

export default {
  title: '共用部件',
  subject: 'parts',
  order: 5,
  entries: [
    { name: '逐级加载的树', icon: 'cluster-o', path: '/pieces/tree' },
    { name: '折叠与本机列表', icon: 'notes-o', path: '/pieces/notes' },
    { name: '文件上传', icon: 'upgrade', path: '/pieces/upload' },
    { name: '其他单位网关', icon: 'shield-o', path: '/pieces/gateway' },
  ],
} satisfies LauncherGroup
