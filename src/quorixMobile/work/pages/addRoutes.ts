import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/common/queryProps'

const assembleParams = queryProps(json('params'))

export const addWorkRoutes: RouteRecordRaw[] = [
  {
    path: '/workmanager/workrecueillir/msgrelation',
    component: () => import('./MsgRelationPage.vue'),
    props: assembleParams,
  },
  {
    path: '/workmanager/worktarget/targetAdd/:type',
    component: () => import('./TargetAddPage.vue'),
    props: (route) => ({ type: route.params.type, ...assembleParams(route) }),
  },
  {
    path: '/workmanager/workrecueillir/selectRecueillir',
    component: () => import('./PickSourcePage.vue'),
    props: { kind: 'item' },
  },
  {
    path: '/workmanager/workTarget/selecttarget',
    component: () => import('./PickSourcePage.vue'),
    props: { kind: 'target' },
  },
]
