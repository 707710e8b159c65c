import type { LauncherGroup } from '../launcher'

const QUORIX = '/quorixMobile'

export default {
  title: '任务报告',
  subject: 'work',
  order: 5,
  entries: [
    {
      name: '任务的报告',
      icon: 'description-o',
      path: `${QUORIX}/taskreportinfo/mobile/task-fair/:token`,
      hasNativeBar: true,
    },
    {
      name: '添加报告',
      icon: 'edit',
      path: `${QUORIX}/taskreport/mobile/category-sales/task-fair/:token`,
    },
    {
      name: '添加评论',
      icon: 'comment-o',
      path: `${QUORIX}/taskevaluate/mobile/category-comment/task-fair/:token`,
    },
  ],
} satisfies LauncherGroup
