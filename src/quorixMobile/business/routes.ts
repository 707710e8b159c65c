import type { RouteRecordRaw } from 'vue-router'
import { approvalRoutes } from './approval/routes'
import { addRoutes } from './pages/addRoutes'
import { detailRoutes } from './pages/detailRoutes'
import { listRoutes } from './pages/listRoutes'
import { pageRoutes } from './pages/pageRoutes'
import { sendingRoutes } from './panels/sending/routes'

const applicationHome = () => import('./pages/ApplicationHomePage.vue')
const applicationIndex = () => import('./application/index/ApplicationIndex.vue')
const datePickerTest = () => import('./pages/DatePickerTest.vue')
const orderList = () => import('./pay/PayManage.vue')
const order = () => import('./pay/PersonalPayDetail.vue')

export const businessRoutes: RouteRecordRaw[] = [
  ...addRoutes,
  ...approvalRoutes,
  ...detailRoutes,
  ...listRoutes,
  ...sendingRoutes,
  ...pageRoutes(
    applicationHome,
    ['/application/mobile/:applicationCode/:token', '/application/mobile/haveToken'],
    0,
  ),
  ...pageRoutes(applicationIndex, ['/application/index/noToken']),
  ...pageRoutes(datePickerTest, ['/a']),
  // Only this page reads the token from its address. It passes the token on to the lists of orders that it opens.
  { path: '/PayCostManager/:token', component: () => import('./pay/PayCost.vue'), props: true },
  ...pageRoutes(orderList, ['/personalPayManage/:token', '/payManage/:menuId/:orderStatus/:token']),
  ...pageRoutes(order, ['/payorder/:orderId/:token']),
]
