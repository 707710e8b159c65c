import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/smallModules/routes'

export const contactRoutes: RouteRecordRaw[] = [
  { path: '/contact', name: 'Contact', component: () => import('./home/ContactHome.vue') },
  {
    path: '/resume',
    name: 'Resume',
    component: () => import('./cloud/CloudBackup.vue'),
    props: queryProps('type'),
  },
  {
    path: '/outEnterpriseSearch',
    name: 'OutEnterpriseSearch',
    component: () => import('./outside/OutsideSearch.vue'),
    props: queryProps(json('list')),
  },
  { path: '/contactAdd', name: 'ContactAdd', component: () => import('./unitCard/UnitCardPage.vue') },
  {
    path: '/localEnterpriseDetail',
    name: 'EnterpriseDetail',
    component: () => import('./unitCard/UnitDetailPage.vue'),
  },
]
