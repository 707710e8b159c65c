import type { RouteRecordRaw } from 'vue-router'
import { pageRoutes } from '../pages/pageRoutes'

export const payRoutes: RouteRecordRaw[] = [
  // This is the only page that reads the token from its address, because it passes the token on to the lists.
  { path: '/PayCostManager/:token', component: () => import('./PayCost.vue'), props: true },
  ...pageRoutes(
    () => import('./PayManage.vue'),
    ['/personalPayManage/:token', '/payManage/:menuId/:orderStatus/:token'],
  ),
  ...pageRoutes(() => import('./PersonalPayDetail.vue'), ['/payorder/:orderId/:token']),
]
