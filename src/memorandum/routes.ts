import type { RouteRecordRaw } from 'vue-router'

// The default export of `routes.ts` in each folder is a list of routes. These files are found automatically.
const files = import.meta.glob<RouteRecordRaw[]>('./*/routes.ts', { eager: true, import: 'default' })

export const routes = Object.values(files).flat()
