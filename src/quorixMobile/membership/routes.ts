import type { RouteRecordRaw } from 'vue-router'
import { bindingRoutes } from './binding/routes'
import { pickerRoutes } from './pickers/routes'

export const membershipRoutes: RouteRecordRaw[] = [...bindingRoutes, ...pickerRoutes]
