import type { RouteRecordRaw } from 'vue-router'
import { pageRoutes } from '../pages/pageRoutes'

export const payRoutes: RouteRecordRaw[] = [
  // Only this page reads the token from its address. It passes the token on to the lists of orders that it
  // opens.
  { path: '/PayCostManager/:token', component: () => import('./PayCost.vue'), props: true },
  ...pageRoutes(
    () => import('./PayManage.vue'),
    ['/personalPayManage/:token', '/payManage/:menuId/:orderStatus/:token'],
  ),
  ...pageRoutes(() => import('./PersonalPayDetail.vue'), ['/payorder/:orderId/:token']),
]
