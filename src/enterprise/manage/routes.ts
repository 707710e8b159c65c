import type { RouteRecordRaw } from 'vue-router'

export const manageRoutes: RouteRecordRaw[] = []
