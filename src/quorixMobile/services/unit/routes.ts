import type { RouteLocationNormalized, RouteRecordRaw } from 'vue-router'

const props = ({ query }: RouteLocationNormalized) => ({ enterpriseId: query.enterpriseId })

export const unitRoutes: RouteRecordRaw[] = [
  { path: '/nativeload/enterpriseCard', component: () => import('./CompanyCard.vue'), props },
  { path: '/nativeload/customerService', component: () => import('./CustomerService.vue'), props },
  { path: '/customerservice', component: () => import('./CustomerServiceSetting.vue') },
]
