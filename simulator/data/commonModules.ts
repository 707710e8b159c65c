// The shortcuts that users have saved, by identity id.
import type { CommonModule } from '@/quorixMobile/style-view/widgets/personal_used/commonModules'

const application = (key: string, moduleName: string, more?: Partial<CommonModule>) => ({
  moduleId: `app-${key}`,
  moduleName,
  moduleType: '5',
  moduleImg: `application-${key}`,
  ...more,
})

const savedBy = (name: string, modules: CommonModule[]): [string, CommonModule[]] => [
  `identity-${name}`,
  modules.map((module, index) => ({ id: `shortcut-${name}-${index + 1}`, ...module })),
]

const tasks = application('tasks', '待办任务', { modelId: '2005' })

export const commonModules = Object.fromEntries([
  savedBy('wangfang', [
    tasks,
    application('sales', '客户管理'),
    { moduleId: 'board-repair', moduleName: '维保工单看板', moduleType: '3', moduleImg: '' },
    { moduleId: 'view-unit-1', moduleName: '从线索到回款', moduleType: '4', moduleImg: '' },
  ]),
  savedBy('wangfang-trade', [application('finance', '费用报销')]),
  savedBy('liqiang', [tasks, application('assets', '设备维保')]),
  savedBy('zhouwen', [tasks, application('office', '行政办公'), application('people', '人事服务')]),
])
