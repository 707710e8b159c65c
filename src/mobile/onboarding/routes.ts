import type { RouteRecordRaw } from 'vue-router'

export const onboardingRoutes: RouteRecordRaw[] = [
  { path: '/invitejoin', name: 'InviteJoin', component: () => import('./invitation/InviteJoin.vue') },
  {
    path: '/myApplyJoinList',
    name: 'myApplyJoinList',
    component: () => import('./applications/OwnApplications.vue'),
  },
  { path: '/newuserhome/:type', name: 'UserHome', component: () => import('./home/UserHome.vue') },
  { path: '/groupHomePage', name: 'GroupHomePage', component: () => import('./groupHome/GroupHomePage.vue') },
  { path: '/workbench', name: 'Workbench', component: () => import('./workbench/Workbench.vue') },
]
