import type { RouteRecordRaw } from 'vue-router'
import { json, queryProps } from '@/smallModules/routes'

export const joinRoutes: RouteRecordRaw[] = [
  {
    path: '/joinOrgan',
    name: 'JoinOrganMainView',
    component: () => import('./unit/JoinUnit.vue'),
    props: queryProps('type', 'enterpriseId', 'enterpriseCategory', 'userType'),
  },
  {
    path: '/joinCompleteOrgan',
    name: 'JoinOrganCompleteView',
    component: () => import('./questions/JoinQuestions.vue'),
    props: queryProps(
      'enterpriseId',
      'enterpriseName',
      'organId',
      'organName',
      'postTypeId',
      'userPostTypeName',
      'domainGatewayUrl',
    ),
  },
  {
    path: '/addconfirm',
    name: 'addconfirm',
    component: () => import('./invitations/ConfirmInvitations.vue'),
  },
  {
    path: '/approval',
    name: 'approval',
    component: () => import('./result/JoinResult.vue'),
    props: queryProps(
      'identityId',
      'enterpriseName',
      'organName',
      'userPostTypeName',
      'applyReason',
      json('customArgs'),
    ),
  },
]
