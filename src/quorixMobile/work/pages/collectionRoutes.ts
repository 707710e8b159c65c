import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'

export const collectionRoutes: RouteRecordRaw[] = [
  {
    path: '/workmanager/workrecueillir',
    component: () => import('./WorkRecueillirPage.vue'),
    props: queryProps(json('params')),
  },
  { path: '/home/recueillirtop', component: () => import('../collection/home/RecueillirTop.vue') },
  { path: '/home/recueillirrecently', component: () => import('../collection/home/RecueillirRecently.vue') },
  { path: '/home/topIndex', component: () => import('./HomeTopIndexPage.vue') },
]
