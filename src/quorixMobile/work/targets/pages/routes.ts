import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'

export const targetDetailRoutes: RouteRecordRaw[] = [
  {
    path: '/workmanager/worktarget/targetDetail',
    component: () => import('./WorkTargetDetailPage.vue'),
    props: queryProps(json('params')),
  },
  {
    path: '/messageDialog/targetDetails/:itemId/:token',
    component: () => import('./TargetDetailsPage.vue'),
    props: true,
  },
  {
    path: '/messageDialog/targetTaskDetails/:itemId/:token',
    component: () => import('./TargetTaskDetailsPage.vue'),
    props: true,
  },
]
