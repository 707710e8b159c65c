import type { SmallModule } from '@/smallModules/module'
import { devSignInRoutes } from '@/smallModules/routes'
import { routes } from './routes'

export const faceTrackModule: SmallModule = {
  localKey: 'faceTrack',
  routes,
  publicRoutes: devSignInRoutes(),
  themed: false,
}
