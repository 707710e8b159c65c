import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/shell/routes'

export const contactRoutes: RouteRecordRaw[] = [
  { path: '/contact', name: 'Contact', component: () => import('./home/ContactHome.vue') },
  {
    path: '/resume',
    name: 'Resume',
    component: () => import('./cloud/CloudBackup.vue'),
    props: queryProps('type'),
  },
]
