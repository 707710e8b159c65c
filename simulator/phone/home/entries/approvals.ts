import { asMember } from '../asMember'
import type { LauncherEntry, LauncherGroup } from '../launcher'

const entry = (name: string, icon: string, route: string, more?: Partial<LauncherEntry>): LauncherEntry => ({
  name,
  icon,
  path: `/quorixMobile/${route}`,
  signedInAs: 'identity-wangfang',
  ...more,
})

const operation = (page: string, resource: string, task: string) =>
  `${page}/resource-${resource}/null/execution-${task}/haveToken`

const onMainRoad = { isMainRoad: true } as const
const underBar = { hasNativeBar: true }
const asAnybody = { signedInAs: undefined }
const asClerk = { signedInAs: 'identity-zhangmin' }

export default {
  title: '审批',
  subject: 'approvals',
  order: 1,
  entries: [
    entry('审批首页', 'passed', 'approval/index/haveToken', { ...asAnybody, ...onMainRoad, isInTour: true }),
    entry('人事审批', 'friends-o', 'approval/index/index/app-people/token', asAnybody),
    entry('待我审批', 'todo-list-o', 'listtodo/haveToken', { ...asAnybody, ...onMainRoad }),
    entry('我的申请', 'guide-o', 'listmy/haveToken', asAnybody),
    entry('搜索审批', 'search', 'approvalsearch/haveToken/listtodo', asAnybody),
    entry(
      '发起报销',
      'balance-list-o',
      'approvestartform/definition-expense/share-trip/null/token?openType=bridge',
      { ...asMember, ...onMainRoad },
    ),
    entry('报销单据', 'description', 'formdetail/execution-2/haveToken', { ...underBar, ...onMainRoad }),
    entry('审批进度', 'cluster-o', 'scenediagram/execution-second-step-task-2/haveToken', underBar),
    entry('签字审批', 'sign', operation('approveoperationusersign', 'department', '1-task-1')),
    entry('报销审核', 'gold-coin-o', operation('approveoperationuser', 'costs', '2-task-1')),
    entry('人事备案', 'records-o', operation('approveoperation', 'plain', 'second-step-task-2'), asClerk),
    entry('他人已审', 'clock-o', operation('approveoperationsign', 'plain', 'finished-task-2')),
    entry('转交审批', 'share-o', operation('approveforward', 'forward', '3-task-1')),
    entry('催办审批', 'bell', 'taskurge/execution-sent-task-1/haveToken'),
  ],
} satisfies LauncherGroup
