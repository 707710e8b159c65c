import type { SmallModule } from '@/smallModules/module'
import { routes } from './routes'

// No route is public, because signing in needs the id and name of the device, which the route guard gets from
// the shell.
export const mainModule: SmallModule = { localKey: 'main', routes, publicRoutes: [], themed: true }
