import type { RouteRecordRaw } from 'vue-router'

export const onboardingRoutes: RouteRecordRaw[] = [
  { path: '/invitejoin', name: 'InviteJoin', component: () => import('./invitation/InviteJoin.vue') },
  {
    path: '/myApplyJoinList',
    name: 'myApplyJoinList',
    component: () => import('./applications/OwnApplications.vue'),
  },
]
