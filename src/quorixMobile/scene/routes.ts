import type { RouteRecordRaw } from 'vue-router'

export const sceneRoutes: RouteRecordRaw[] = []
