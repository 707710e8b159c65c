import type { RouteRecordRaw } from 'vue-router'

export const taskRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/worktask', component: () => import('./list/WorkTaskListPage.vue') },
  { path: '/task/taskDetail', component: () => import('./TaskDetailPage.vue') },
  { path: '/task/taskCreate', component: () => import('./TaskCreatePage.vue') },
]
