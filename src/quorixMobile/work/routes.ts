import type { RouteRecordRaw } from 'vue-router'
import { addWorkRoutes } from './pages/addRoutes'
import { collectionRoutes } from './pages/collectionRoutes'
import { periodRoutes } from './periods/routes'
import { reportRoutes } from './reports/routes'
import { resultRoutes } from './results/routes'
import { targetRoutes } from './targets/routes'
import { taskRoutes } from './tasks/routes'

export const workRoutes: RouteRecordRaw[] = [
  ...addWorkRoutes,
  ...collectionRoutes,
  ...targetRoutes,
  ...taskRoutes,
  ...resultRoutes,
  ...reportRoutes,
  ...periodRoutes,
]
