import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

/** The query parameters for a person or an organisation in a directory, such as a unit's alumni. */
const ofDirectory = ['businessUrl', 'dataSource', 'enterpriseId', 'enterpriseName', 'id']

export const membershipRoutes: RouteRecordRaw[] = [
  {
    path: '/schoolMateOrganManagement',
    component: () => import('./alumniOrgans/SchoolMateFiles.vue'),
    props: queryProps('menuId', 'dataSource'),
  },
  { path: '/bindUser/bindIndex/:token', component: () => import('./binding/BindIndex.vue') },
  {
    path: '/userjoin/joinxiaoyou',
    component: () => import('./joining/JoinAlumniPage.vue'),
    props: queryProps('enterpriseId', 'userType'),
  },
  {
    path: '/schoolmateinvite',
    component: () => import('./joining/SchoolmateInvitePage.vue'),
    props: queryProps('menuId', 'modelId', 'command', 'enterpriseId'),
  },
  { path: '/invitecheck', component: () => import('./joining/InviteCheckPage.vue') },
  {
    path: '/nonstaff/detail',
    component: () => import('./nonStaff/person/NonStaffDetail.vue'),
    props: queryProps(...ofDirectory, 'applyIdentityId', 'queryTitle'),
  },
  {
    path: '/nonstaff/organDetail',
    component: () => import('./nonStaff/organ/NonStaffOrganDetail.vue'),
    props: queryProps(...ofDirectory, 'organName', 'inviteModelId'),
  },
  {
    path: '/nonstaff/privacyIndex',
    component: () => import('./nonStaff/privacy/NonStaffPrivacy.vue'),
    props: queryProps('businessId'),
  },
  // The native app opens the next two pages, also for users who have not signed in.
  {
    path: '/organselect/mobile/noToken/:businessUrl/:enterpriseId/:enterpriseName',
    component: () => import('./pickers/OrganSelectRoute.vue'),
    props: true,
  },
  { path: '/organselect/noToken', component: () => import('./pickers/OrganPathPage.vue') },
  { path: '/setUpOrgan/:token', component: () => import('./setUp/TreeIndex.vue') },
]
