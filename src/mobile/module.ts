import type { DevSignIn } from '@/smallModules/development/devSignIn'
import type { SmallModule } from '@/smallModules/module'
import { notFoundRoute, devSignInOrNotFoundRoutes, welcomeRoute } from '@/smallModules/routes'
import { accountRoutes } from './account/routes'
import { contactRoutes } from './contacts/routes'
import { directoryRoutes } from './directory/routes'
import { onboardingRoutes } from './onboarding/routes'
import { socialRoutes } from './social/routes'

// Loaded only when it is used, so that the module starts faster.
const signIn: DevSignIn = async (text) =>
  (await import('@/smallModules/development/devSignIn')).signInAsDevUserWithQuery(text)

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
  publicRoutes: devSignInOrNotFoundRoutes(signIn),
  themed: true,
  traces: { business: 'console', helpCenter: 'console' },
}
