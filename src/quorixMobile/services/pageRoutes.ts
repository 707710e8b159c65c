import type { RouteRecordRaw } from 'vue-router'

/** The gate, notices and policies, units, help and feedback. */
export const servicePageRoutes: RouteRecordRaw[] = []
