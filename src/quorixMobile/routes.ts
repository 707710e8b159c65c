import type { RouteRecordRaw } from 'vue-router'
import { admissionRoutes } from './admissions/routes'
import { businessRoutes } from './business/routes'
import { foundationRoutes } from './foundation/routes'
import { membershipRoutes } from './membership/routes'
import { sceneRoutes } from './scene/routes'
import { serviceRoutes } from './services/routes'
import { styleRoutes } from './style-view/routes'
import { workRoutes } from './work/routes'

/**
 * Every path that the shell or another module can open. Each subject exports its own; any other path lands on
 * the not-found page. The router prefers the more specific of two matching paths, whatever their order here.
 */
export const routes: RouteRecordRaw[] = [
  ...foundationRoutes,
  ...admissionRoutes,
  ...businessRoutes,
  ...membershipRoutes,
  ...sceneRoutes,
  ...serviceRoutes,
  ...styleRoutes,
  ...workRoutes,
  { path: '/:unknown(.*)*', redirect: () => '/404' },
]
