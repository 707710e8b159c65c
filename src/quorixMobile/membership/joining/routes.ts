import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

export const joiningRoutes: RouteRecordRaw[] = [
  {
    path: '/userjoin/joinxiaoyou',
    component: () => import('./JoinAlumniPage.vue'),
    props: queryProps('enterpriseId', 'userType'),
  },
  {
    path: '/schoolmateinvite',
    component: () => import('./SchoolmateInvitePage.vue'),
    props: queryProps('menuId', 'modelId', 'command', 'enterpriseId'),
  },
  { path: '/invitecheck', component: () => import('./InviteCheckPage.vue') },
]
