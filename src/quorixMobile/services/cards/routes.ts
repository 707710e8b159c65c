import type { RouteRecordRaw } from 'vue-router'

export const cardRoutes: RouteRecordRaw[] = []
