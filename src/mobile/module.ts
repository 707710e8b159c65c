import { signInAsProfileWithQuery } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { notFoundRoute, startRoutes, welcomeRoute } from '@/shell/routes'
import { accountRoutes } from './account/routes'

export const mobileModule: SmallModule = {
  localKey: 'mobile',
  routes: [...accountRoutes, welcomeRoute, notFoundRoute],
  publicRoutes: startRoutes(signInAsProfileWithQuery),
  themed: true,
  traces: { business: 'console', helpCenter: 'console' },
}
