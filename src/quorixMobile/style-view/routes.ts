import type { RouteRecordRaw } from 'vue-router'

export const styleRoutes: RouteRecordRaw[] = [
  { path: '/style/page/:styleId', component: () => import('./pages/StylePage.vue') },
  { path: '/style/homeIndex', component: () => import('./pages/StyleHomeIndex.vue') },
  {
    path: '/style/businessdetails/:styleId/:instantRoute/:businessId/:t?',
    component: () => import('./pages/StyleBusinessDetails.vue'),
  },
]
