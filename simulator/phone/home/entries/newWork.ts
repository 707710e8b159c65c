import type { LauncherGroup } from '../launcher'

const MESSAGE = encodeURIComponent(JSON.stringify({ businessId: 'session-liqiang', dataSource: '4' }))
const TARGET_ADD = '/quorixMobile/workmanager/worktarget/targetAdd'

export const MESSAGE_PAGE = `/workmanager/workrecueillir/msgrelation?params=${MESSAGE}`

export default {
  title: '添加工作',
  subject: 'work',
  order: 4,
  entries: [
    { name: '创建目标', icon: 'aim', path: `${TARGET_ADD}/target` },
    { name: '消息转目标', icon: 'flag-o', path: `${TARGET_ADD}/message?params=${MESSAGE}` },
    { name: '选择业务单元', icon: 'apps-o', path: `/quorixMobile${MESSAGE_PAGE}` },
    { name: '消息转业务', icon: 'chat-o', path: '/gallery/message' },
    {
      name: '选择工作来源',
      icon: 'cluster-o',
      path: '/quorixMobile/workmanager/workrecueillir/selectRecueillir',
    },
    { name: '选择目标', icon: 'aim', path: '/quorixMobile/workmanager/workTarget/selecttarget' },
    { name: '工作部件', icon: 'filter-o', path: '/gallery/work' },
  ],
} satisfies LauncherGroup
