import type { RouteRecordRaw } from 'vue-router'
import { admissionRoutes } from './admissions/routes'
import { businessRoutes } from './business/routes'
import { membershipRoutes } from './membership/routes'
import { sceneRoutes } from './scene/routes'
import { serviceRoutes } from './services/routes'
import { styleRoutes } from './style-view/routes'
import { workRoutes } from './work/routes'

/**
 * All paths that the native app or another module can open. Each feature exports its own routes. Any other
 * path leads to the "not found" page. If two paths match, the router prefers the more specific one, whatever
 * their order in this list.
 */
export const routes: RouteRecordRaw[] = [
  { path: '/404', component: () => import('@/common/ui/status/Page404.vue') },
  { path: '/networkError', component: () => import('./foundation/pages/NetworkErrorPage.vue') },
  ...admissionRoutes,
  ...businessRoutes,
  ...membershipRoutes,
  ...sceneRoutes,
  ...serviceRoutes,
  ...styleRoutes,
  ...workRoutes,
  { path: '/:unknown(.*)*', redirect: () => '/404' },
]
