import type { RouteRecordRaw } from 'vue-router'

export const setUpRoutes: RouteRecordRaw[] = [
  { path: '/setUpOrgan/:token', component: () => import('./TreeIndex.vue') },
]
