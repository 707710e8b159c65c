import type { RouteComponent, RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/shell/routes'

/** `parameters` are those of the query that the screen takes as properties. */
const page = (
  path: string,
  name: string,
  component: () => Promise<RouteComponent>,
  ...parameters: string[]
): RouteRecordRaw => ({ path, name, component, props: queryProps(...parameters) })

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
