import type { RouteRecordRaw } from 'vue-router'

export const contactRoutes: RouteRecordRaw[] = [
  { path: '/contact', name: 'Contact', component: () => import('./home/ContactHome.vue') },
]
