import type { RouteRecordRaw } from 'vue-router'
import { page } from '@/smallModules/routes'

const recentUnits = () => import('./units/RecentUnits.vue')

export const socialRoutes: RouteRecordRaw[] = [
  page('/myfriend', 'MyfriendList', () => import('./friends/FriendList.vue')),
  page('/newuser', 'NewFriendList', () => import('./friends/NewFriends.vue')),

  page('/myfocus', 'myfocus', () => import('./units/FollowedUnits.vue')),
  page('/searchmyfocus', 'searchmyfocus', () => import('./units/FollowedUnitSearch.vue')),
  { path: '/quanzi', name: 'Quanzi', component: recentUnits, props: { title: '圈子单位' } },
  { path: '/quanyu', name: 'Quanyu', component: recentUnits, props: { title: '全域单位' } },
  page('/recommendEnterpriseList', 'RecommendEnterpriseList', () => import('./units/RecommendedUnits.vue')),

  page('/contactManager', 'contactManager', () => import('./people/FrequentContacts.vue')),
  page('/schoolmateSearch', 'SchoolmateSearch', () => import('./people/SchoolmateSearch.vue'), [
    'enterpriseId',
  ]),

  page('/nearMessage', 'nearMessage', () => import('./conversations/RecentChats.vue')),
  page('/mysessiongroup', 'MySessionGroup', () => import('./conversations/ChatGroups.vue')),
]
