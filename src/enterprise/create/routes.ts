import type { RouteRecordRaw } from 'vue-router'

export const createRoutes: RouteRecordRaw[] = []
