import type { RouteRecordRaw } from 'vue-router'
import { dataViewRoutes } from './pages/dataViewRoutes'
import { flowRoutes } from './pages/flowRoutes'

export const sceneRoutes: RouteRecordRaw[] = [...dataViewRoutes, ...flowRoutes]
