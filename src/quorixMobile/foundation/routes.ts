import type { RouteRecordRaw } from 'vue-router'

export const foundationRoutes: RouteRecordRaw[] = [
  { path: '/404', component: () => import('@/common/ui/status/Page404.vue') },
  { path: '/networkError', component: () => import('./pages/NetworkErrorPage.vue') },
]
