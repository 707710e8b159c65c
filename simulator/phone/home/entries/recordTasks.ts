import type { LauncherGroup } from '../launcher'

const tasksOf = (businessId: string) =>
  `/quorixMobile/businesstasklist/mobile/haveToken?instantRoute=customer&businessId=${businessId}`

export default {
  title: '协同任务',
  subject: 'records',
  order: 6,
  entries: [
    { name: '客户任务', icon: 'todo-list-o', path: tasksOf('customer-1') },
    { name: '没有任务', icon: 'completed-o', path: tasksOf('customer-2') },
    { name: '审批流程', icon: 'cluster-o', path: '/quorixMobile/nativeload/businessdetails/seal/seal-4' },
  ],
} satisfies LauncherGroup
