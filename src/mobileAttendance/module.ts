import { signInAsProfile } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { notFoundRoute, startRoutes, welcomeRoute } from '@/shell/routes'

export const mobileAttendanceModule: SmallModule = {
  localKey: 'mobile',
  routes: [welcomeRoute, notFoundRoute],
  publicRoutes: startRoutes(signInAsProfile),
  themed: false,
}
