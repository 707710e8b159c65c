import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/smallModules/routes'
import { createRoutes } from './create/routes'
import { joinRoutes } from './join/routes'
import { manageRoutes } from './manage/routes'
import { memberRoutes } from './members/routes'

export const routes: RouteRecordRaw[] = [
  { path: '/main', name: 'main', component: () => import('./pages/EnterpriseHome.vue') },
  {
    path: '/addressbook',
    name: 'addressbook',
    component: () => import('./pages/AddressBook.vue'),
    props: queryProps('type'),
  },
  ...createRoutes,
  ...joinRoutes,
  ...manageRoutes,
  ...memberRoutes,
]
