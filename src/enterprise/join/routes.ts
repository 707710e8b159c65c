import { json, page } from '@/smallModules/routes'

export const joinRoutes = [
  page('/joinOrgan', 'JoinOrganMainView', () => import('./unit/JoinUnit.vue'), [
    'type',
    'enterpriseId',
    'enterpriseCategory',
    'userType',
  ]),
  page('/joinCompleteOrgan', 'JoinOrganCompleteView', () => import('./questions/JoinQuestions.vue'), [
    'enterpriseId',
    'enterpriseName',
    'organId',
    'organName',
    'postTypeId',
    'userPostTypeName',
    'domainGatewayUrl',
  ]),
  page('/addconfirm', 'addconfirm', () => import('./invitations/ConfirmInvitations.vue')),
  page('/approval', 'approval', () => import('./result/JoinResult.vue'), [
    'identityId',
    'enterpriseName',
    'organName',
    'userPostTypeName',
    'applyReason',
    json('customArgs'),
  ]),
]
