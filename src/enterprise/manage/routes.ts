import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/smallModules/routes'

export const manageRoutes: RouteRecordRaw[] = [
  {
    path: '/organManager',
    name: 'organManager',
    component: () => import('./tree/OrganManagerMain.vue'),
  },
  {
    path: '/editorgan',
    name: 'editorgan',
    component: () => import('./editor/EditOrgan2.vue'),
    props: queryProps('id'),
  },
  {
    path: '/oneKeyAddOrgan',
    name: 'onekeyadd',
    component: () => import('./templates/OneKeyAddOrgan.vue'),
  },
  {
    path: '/selectOrgan',
    name: 'selectOrgan',
    component: () => import('./templates/SelectOrgan.vue'),
    props: queryProps('sigleSelect', 'enterpriseId', 'enterpriseName'),
  },
]
