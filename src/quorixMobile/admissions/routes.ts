import type { RouteRecordRaw } from 'vue-router'
import { resultRoutes } from './resultRoutes'
import { signUpRoutes } from './signUpRoutes'

export const admissionRoutes: RouteRecordRaw[] = [...signUpRoutes, ...resultRoutes]
