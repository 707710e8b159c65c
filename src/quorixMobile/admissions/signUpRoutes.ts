import type { RouteRecordRaw } from 'vue-router'

export const signUpRoutes: RouteRecordRaw[] = []
