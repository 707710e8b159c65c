import type { LauncherGroup } from '../launcher'

export default {
  title: '任务与成果',
  subject: 'work',
  order: 2,
  entries: [
    { name: '工作任务', icon: 'todo-list-o', path: '/quorixMobile/workmanager/worktask' },
    { name: '工作成果', icon: 'medal-o', path: '/quorixMobile/workmanager/workresult' },
  ],
} satisfies LauncherGroup
