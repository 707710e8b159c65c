import type { LauncherGroup } from '../launcher'

const detailOf = (taskId: string) => `/quorixMobile/task/taskDetail?taskId=${taskId}`

export default {
  title: '任务',
  order: 26,
  entries: [
    { name: '任务详情', icon: 'todo-list-o', path: detailOf('task-fair') },
    { name: '日常任务', icon: 'notes-o', path: detailOf('work-task-4') },
    { name: '流程任务', icon: 'cluster-o', path: detailOf('task-seal-2') },
    { name: '客户任务', icon: 'friends-o', path: detailOf('task-delivery') },
    { name: '已归档任务', icon: 'completed-o', path: detailOf('work-task-17') },
    { name: '任务已删除', icon: 'delete-o', path: detailOf('task-deleted') },
  ],
} satisfies LauncherGroup
