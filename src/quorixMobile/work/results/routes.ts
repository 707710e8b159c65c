import type { RouteRecordRaw } from 'vue-router'

export const resultRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/workresult', component: () => import('./WorkResultPage.vue') },
]
