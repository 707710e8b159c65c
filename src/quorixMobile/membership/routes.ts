import type { RouteRecordRaw } from 'vue-router'
import { bindingRoutes } from './binding/routes'
import { pickerRoutes } from './pickers/routes'
import { setUpRoutes } from './setUp/routes'

export const membershipRoutes: RouteRecordRaw[] = [...bindingRoutes, ...pickerRoutes, ...setUpRoutes]
