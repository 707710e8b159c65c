import type { DevSignIn } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { notFoundRoute, startRoutes, welcomeRoute } from '@/shell/routes'
import { accountRoutes } from './account/routes'
import { contactRoutes } from './contacts/routes'
import { directoryRoutes } from './directory/routes'
import { onboardingRoutes } from './onboarding/routes'
import { socialRoutes } from './social/routes'

// Loaded on use, so that no start carries it.
const signIn: DevSignIn = async (text) =>
  (await import('@/shell/development/devSignIn')).signInAsProfileWithQuery(text)

export const mobileModule: SmallModule = {
  localKey: 'mobile',
  routes: [
    ...accountRoutes,
    ...contactRoutes,
    ...directoryRoutes,
    ...onboardingRoutes,
    ...socialRoutes,
    welcomeRoute,
    notFoundRoute,
  ],
  publicRoutes: startRoutes(signIn),
  themed: true,
  traces: { business: 'console', helpCenter: 'console' },
}
