import type { RouteRecordRaw } from 'vue-router'

export const targetRoutes: RouteRecordRaw[] = [
  { path: '/target/mind', component: () => import('./tree/TargetMindPage.vue') },
]
