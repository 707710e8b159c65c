import { json, page } from '@/smallModules/routes'

export const memberRoutes = [
  page('/edituserinfo', 'editUserInfo', () => import('./editor/EditUserInfo.vue'), [json('targetQuery')]),
  page('/applyJoinUserInfo', 'applyJoinUserInfo', () => import('./applicant/AppyJoinUserInfomation.vue'), [
    json('targetQuery'),
  ]),
  page('/joinMember', 'joinmember', () => import('./join/JoinMemberView.vue'), [
    'enterpriseId',
    'enterpriseName',
    'organId',
    'organName',
    'postTypeName',
  ]),
  page('/importMember', 'importmember', () => import('./import/ImportMemberView.vue')),
  page('/fillUserInfo', 'filluserinfo', () => import('./details/FillUserInfomation.vue'), [
    'index',
    'userName',
    'mobile',
    json('targetQuery'),
  ]),
]
