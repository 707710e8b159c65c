import type { RouteRecordRaw } from 'vue-router'

export const taskRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/worktask', component: () => import('./list/WorkTaskListPage.vue') },
]
