import type { LauncherGroup } from '../launcher'

export default {
  title: '状态页面',
  subject: 'parts',
  order: 7,
  entries: [
    {
      name: '页面不存在',
      icon: 'question-o',
      path: '/quorixMobile/404',
      differs: { blank: 'It is the not-found page.' },
    },
    { name: '网络错误', icon: 'warning-o', path: '/quorixMobile/networkError?url=/style/homeIndex' },
  ],
} satisfies LauncherGroup
