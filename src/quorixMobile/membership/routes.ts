import type { RouteRecordRaw } from 'vue-router'
import { pickerRoutes } from './pickers/routes'

export const membershipRoutes: RouteRecordRaw[] = [...pickerRoutes]
