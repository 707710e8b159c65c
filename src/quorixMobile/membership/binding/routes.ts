import type { RouteRecordRaw } from 'vue-router'

export const bindingRoutes: RouteRecordRaw[] = [
  { path: '/bindUser/bindIndex/:token', component: () => import('./BindIndex.vue') },
]
