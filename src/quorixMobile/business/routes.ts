import type { RouteRecordRaw } from 'vue-router'
import { approvalRoutes } from './approval/routes'
import { addRoutes } from './pages/addRoutes'
import { applicationRoutes } from './pages/applicationRoutes'
import { detailRoutes } from './pages/detailRoutes'
import { listRoutes } from './pages/listRoutes'
import { sendingRoutes } from './panels/sending/routes'
import { payRoutes } from './pay/routes'

export const businessRoutes: RouteRecordRaw[] = [
  ...addRoutes,
  ...applicationRoutes,
  ...approvalRoutes,
  ...detailRoutes,
  ...listRoutes,
  ...payRoutes,
  ...sendingRoutes,
]
