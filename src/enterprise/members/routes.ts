import { page } from '@/shell/routes'

export const memberRoutes = [
  page('/edituserinfo', 'editUserInfo', () => import('./editor/EditUserInfo.vue'), 'targetQuery'),
  page(
    '/applyJoinUserInfo',
    'applyJoinUserInfo',
    () => import('./applicant/AppyJoinUserInfomation.vue'),
    'targetQuery',
  ),
  page(
    '/joinMember',
    'joinmember',
    () => import('./join/JoinMemberView.vue'),
    'enterpriseId',
    'enterpriseName',
    'organId',
    'organName',
    'postTypeName',
  ),
  page('/importMember', 'importmember', () => import('./import/ImportMemberView.vue')),
  page(
    '/fillUserInfo',
    'filluserinfo',
    () => import('./details/FillUserInfomation.vue'),
    'index',
    'userName',
    'mobile',
    'targetQuery',
  ),
]
