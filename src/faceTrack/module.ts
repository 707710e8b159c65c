import type { DevSignIn } from '@/shell/development/devSignIn'
import type { SmallModule } from '@/shell/module'
import { startRoutes } from '@/shell/routes'
import { routes } from './routes'

// Loaded on use, so that no start carries it.
const signIn: DevSignIn = async (text) =>
  (await import('@/shell/development/devSignIn')).signInAsProfile(text)

export const faceTrackModule: SmallModule = {
  localKey: 'faceTrack',
  routes,
  publicRoutes: startRoutes(signIn),
  themed: false,
}
