import type { RouteRecordRaw } from 'vue-router'
import { targetDetailRoutes } from './pages/routes'

export const targetRoutes: RouteRecordRaw[] = [...targetDetailRoutes]
