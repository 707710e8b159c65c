import type { DevSignIn } from '@/smallModules/development/devSignIn'
import type { SmallModule } from '@/smallModules/module'
import { notFoundRoute, devSignInRoutes, welcomeRoute } from '@/smallModules/routes'
import { accountRoutes } from './account/routes'
import { contactRoutes } from './contacts/routes'
import { directoryRoutes } from './directory/routes'
import { onboardingRoutes } from './onboarding/routes'
import { socialRoutes } from './social/routes'

// Loaded only when it is used, so that the module starts faster.
const signIn: DevSignIn = async (text) =>
  (await import('@/smallModules/development/devSignIn')).signInWithNextQuery(text)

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
  publicRoutes: devSignInRoutes(signIn),
  themed: true,
  traces: { business: 'console', helpCenter: 'console' },
}
