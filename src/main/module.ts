import type { SmallModule } from '@/smallModules/module'
import { routes } from './routes'

// The module has no public routes. For those, the route guard would not load the id and the name of the
// device from the shell, and signing in needs both.
export const mainModule: SmallModule = { localKey: 'main', routes, publicRoutes: [], themed: true }
