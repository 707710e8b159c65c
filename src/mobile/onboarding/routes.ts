import { page } from '@/smallModules/routes'

export const onboardingRoutes = [
  page('/invitejoin', 'InviteJoin', () => import('./invitation/InviteJoin.vue')),
  page('/myApplyJoinList', 'myApplyJoinList', () => import('./applications/OwnApplications.vue')),
  page('/newuserhome/:type', 'UserHome', () => import('./home/UserHome.vue')),
  page('/groupHomePage', 'GroupHomePage', () => import('./groupHome/GroupHomePage.vue')),
  page('/workbench', 'Workbench', () => import('./workbench/Workbench.vue')),
]
