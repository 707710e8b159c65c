import { signInAsProfileWithQuery } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { notFoundRoute, startRoutes, welcomeRoute } from '@/shell/routes'
import { accountRoutes } from './account/routes'
import { contactRoutes } from './contacts/routes'
import { directoryRoutes } from './directory/routes'
import { onboardingRoutes } from './onboarding/routes'

export const mobileModule: SmallModule = {
  localKey: 'mobile',
  routes: [
    ...accountRoutes,
    ...contactRoutes,
    ...directoryRoutes,
    ...onboardingRoutes,
    welcomeRoute,
    notFoundRoute,
  ],
  publicRoutes: startRoutes(signInAsProfileWithQuery),
  themed: true,
  traces: { business: 'console', helpCenter: 'console' },
}
