import type { RouteRecordRaw } from 'vue-router'
import { cardRoutes } from './cards/routes'
import { servicePageRoutes } from './pageRoutes'

export const serviceRoutes: RouteRecordRaw[] = [...cardRoutes, ...servicePageRoutes]
