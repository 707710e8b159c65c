import type { RouteRecordRaw } from 'vue-router'

export const routes: RouteRecordRaw[] = [
  { path: '/main', name: 'main', component: () => import('./pages/EnterpriseHome.vue') },
  { path: '/addressbook', name: 'addressbook', component: () => import('./pages/AddressBook.vue') },
]
