import type { RouteRecordRaw } from 'vue-router'
import { targetDetailRoutes } from './pages/routes'

export const targetRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/worktarget', component: () => import('./list/TargetListPage.vue') },
  { path: '/target/mind', component: () => import('./tree/TargetMindPage.vue') },
  ...targetDetailRoutes,
]
