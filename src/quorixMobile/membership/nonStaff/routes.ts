import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

const ofDirectory = ['businessUrl', 'dataSource', 'enterpriseId', 'enterpriseName', 'id']

/**
 * The pages about one person or one organisation from a directory of people, such as a unit's alumni. Each
 * page opens in a new web view.
 */
export const nonStaffRoutes: RouteRecordRaw[] = [
  {
    path: '/nonstaff/detail',
    component: () => import('./person/NonStaffDetail.vue'),
    props: queryProps(...ofDirectory, 'applyIdentityId', 'queryTitle'),
  },
  {
    path: '/nonstaff/organDetail',
    component: () => import('./organ/NonStaffOrganDetail.vue'),
    props: queryProps(...ofDirectory, 'organName', 'inviteModelId'),
  },
  {
    path: '/nonstaff/privacyIndex',
    component: () => import('./privacy/NonStaffPrivacy.vue'),
    props: queryProps('businessId'),
  },
]
