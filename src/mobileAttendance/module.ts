import { signInAsProfile } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { startRoutes } from '@/shell/routes'
import { routes } from './routes'

export const mobileAttendanceModule: SmallModule = {
  localKey: 'mobile',
  routes,
  publicRoutes: startRoutes(signInAsProfile),
  themed: false,
}
