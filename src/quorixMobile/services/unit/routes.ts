import type { RouteRecordRaw } from 'vue-router'
import { queryProps } from '@/common/queryProps'

const props = queryProps('enterpriseId')

export const unitRoutes: RouteRecordRaw[] = [
  { path: '/nativeload/enterpriseCard', component: () => import('./CompanyCard.vue'), props },
  { path: '/nativeload/customerService', component: () => import('./CustomerService.vue'), props },
  { path: '/customerservice', component: () => import('./CustomerServiceSetting.vue') },
]
