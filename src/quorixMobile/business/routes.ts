import type { RouteRecordRaw } from 'vue-router'
import { detailRoutes } from './pages/detailRoutes'
import { listRoutes } from './pages/listRoutes'

export const businessRoutes: RouteRecordRaw[] = [...detailRoutes, ...listRoutes]
