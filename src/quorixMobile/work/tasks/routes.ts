import type { RouteRecordRaw } from 'vue-router'

export const taskRoutes: RouteRecordRaw[] = []
