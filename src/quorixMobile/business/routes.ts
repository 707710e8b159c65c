import type { RouteRecordRaw } from 'vue-router'
import { listRoutes } from './pages/listRoutes'

export const businessRoutes: RouteRecordRaw[] = [...listRoutes]
