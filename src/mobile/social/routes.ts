import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/smallModules/routes'

const recentUnits = () => import('./units/RecentUnits.vue')

export const socialRoutes: RouteRecordRaw[] = [
  { path: '/myfriend', name: 'MyfriendList', component: () => import('./friends/FriendList.vue') },
  { path: '/newuser', name: 'NewFriendList', component: () => import('./friends/NewFriends.vue') },

  { path: '/myfocus', name: 'myfocus', component: () => import('./units/FollowedUnits.vue') },
  {
    path: '/searchmyfocus',
    name: 'searchmyfocus',
    component: () => import('./units/FollowedUnitSearch.vue'),
  },
  { path: '/quanzi', name: 'Quanzi', component: recentUnits, props: { title: '圈子单位' } },
  { path: '/quanyu', name: 'Quanyu', component: recentUnits, props: { title: '全域单位' } },
  {
    path: '/recommendEnterpriseList',
    name: 'RecommendEnterpriseList',
    component: () => import('./units/RecommendedUnits.vue'),
  },

  {
    path: '/contactManager',
    name: 'contactManager',
    component: () => import('./people/FrequentContacts.vue'),
  },
  {
    path: '/schoolmateSearch',
    name: 'SchoolmateSearch',
    component: () => import('./people/SchoolmateSearch.vue'),
    props: queryProps('enterpriseId'),
  },

  { path: '/nearMessage', name: 'nearMessage', component: () => import('./conversations/RecentChats.vue') },
  {
    path: '/mysessiongroup',
    name: 'MySessionGroup',
    component: () => import('./conversations/ChatGroups.vue'),
  },
]
