import type { LauncherGroup } from '../launcher'

const detailOf = (taskId: string) => `/quorixMobile/task/taskDetail?taskId=${taskId}`

const CREATE = '/quorixMobile/task/taskCreate'

export default {
  title: '任务',
  subject: 'work',
  order: 3,
  entries: [
    { name: '任务详情', isMainRoad: true, isInTour: true, icon: 'todo-list-o', path: detailOf('task-fair') },
    { name: '日常任务', icon: 'notes-o', path: detailOf('work-task-4') },
    { name: '流程任务', icon: 'cluster-o', path: detailOf('task-seal-2') },
    { name: '客户的任务详情', icon: 'friends-o', path: detailOf('task-delivery') },
    { name: '已归档任务', icon: 'completed-o', path: detailOf('work-task-17') },
    { name: '任务已删除', icon: 'delete-o', path: detailOf('task-deleted') },
    { name: '新建任务', icon: 'add-o', path: CREATE },
    {
      name: '新建客户任务',
      icon: 'add-square',
      path: `${CREATE}?instantRoute=customer&businessId=customer-1`,
    },
    { name: '新建子任务', icon: 'cluster-o', path: `${CREATE}?parentTaskId=task-fair&taskTitle=布置展台` },
  ],
} satisfies LauncherGroup
