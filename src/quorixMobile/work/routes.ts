import type { RouteRecordRaw } from 'vue-router'
import { addWorkRoutes } from './pages/addRoutes'

export const workRoutes: RouteRecordRaw[] = [...addWorkRoutes]
