import type { RouteRecordRaw } from 'vue-router'
import { flowRoutes } from './pages/flowRoutes'

export const sceneRoutes: RouteRecordRaw[] = [...flowRoutes]
