import type { DevSignIn } from '@/smallModules/development/devSignIn'
import type { SmallModule } from '@/smallModules/module'
import { devSignInRoutes } from '@/smallModules/routes'
import { routes } from './routes'

// The sign-in for developers. Its code is only loaded when it is used, so that the module starts faster.
const signIn: DevSignIn = async (text) =>
  (await import('@/smallModules/development/devSignIn')).signInAsDevUser(text)

export const mobileAttendanceModule: SmallModule = {
  localKey: 'mobile',
  routes,
  publicRoutes: devSignInRoutes(signIn),
  themed: false,
}
