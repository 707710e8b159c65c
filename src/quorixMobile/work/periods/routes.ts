import type { RouteRecordRaw } from 'vue-router'

export const periodRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/workreport', component: () => import('./WorkReportPage.vue') },
]
