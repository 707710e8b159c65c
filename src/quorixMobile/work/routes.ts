import type { RouteRecordRaw } from 'vue-router'
import { addWorkRoutes } from './pages/addRoutes'
import { collectionRoutes } from './pages/collectionRoutes'

export const workRoutes: RouteRecordRaw[] = [...addWorkRoutes, ...collectionRoutes]
