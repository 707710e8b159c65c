import type { RouteRecordRaw } from 'vue-router'

// Each folder brings its own `routes.ts`, whose default export is a list of routes; it is found by itself.
const files = import.meta.glob<RouteRecordRaw[]>('./*/routes.ts', { eager: true, import: 'default' })

export const routes = Object.values(files).flat()
