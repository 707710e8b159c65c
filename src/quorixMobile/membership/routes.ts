import type { RouteRecordRaw } from 'vue-router'
import { bindingRoutes } from './binding/routes'
import { joiningRoutes } from './joining/routes'
import { pickerRoutes } from './pickers/routes'
import { setUpRoutes } from './setUp/routes'

export const membershipRoutes: RouteRecordRaw[] = [
  ...bindingRoutes,
  ...joiningRoutes,
  ...pickerRoutes,
  ...setUpRoutes,
]
