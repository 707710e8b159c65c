import type { RouteLocation, RouteRecordRaw } from 'vue-router'

/** Only texts: a key that stands twice in an address is a list. */
const queryProps = ({ query }: RouteLocation) =>
  Object.fromEntries(Object.entries(query).filter(([, value]) => value && typeof value === 'string'))

export const joiningRoutes: RouteRecordRaw[] = [
  {
    path: '/userjoin/joinxiaoyou',
    component: () => import('./JoinAlumniPage.vue'),
    props: (route) => ({ userType: '0004', ...queryProps(route) }),
  },
  { path: '/schoolmateinvite', component: () => import('./SchoolmateInvitePage.vue'), props: queryProps },
  { path: '/invitecheck', component: () => import('./InviteCheckPage.vue') },
]
