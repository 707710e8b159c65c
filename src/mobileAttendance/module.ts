import type { SmallModule } from '@/smallModules/module'
import { devSignInRoutes } from '@/smallModules/routes'
import { routes } from './routes'

export const mobileAttendanceModule: SmallModule = {
  localKey: 'mobile',
  routes,
  publicRoutes: devSignInRoutes(),
  themed: false,
}
