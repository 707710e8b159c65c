import type { RouteRecordRaw } from 'vue-router'

export const addWorkRoutes: RouteRecordRaw[] = [
  { path: '/workmanager/workrecueillir/msgrelation', component: () => import('./MsgRelationPage.vue') },
  {
    path: '/workmanager/worktarget/targetAdd/:type',
    component: () => import('./TargetAddPage.vue'),
    props: true,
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
