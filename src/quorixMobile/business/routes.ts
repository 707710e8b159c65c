import type { RouteRecordRaw } from 'vue-router'

export const businessRoutes: RouteRecordRaw[] = []
