import type { RouteRecordRaw } from 'vue-router'
import { gateRoutes } from './gate/routes'
import { publicationRoutes } from './publications/routes'

/** The gate, notices and policies, units, help and feedback. */
export const servicePageRoutes: RouteRecordRaw[] = [...gateRoutes, ...publicationRoutes]
