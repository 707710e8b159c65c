import type { SmallModule } from '@/smallModules/module'
import { routes } from './routes'

// The sign-in pages need the id and the name of the device. The route guard loads them from the shell, but
// not for public routes. So this module has no public routes.
export const mainModule: SmallModule = { localKey: 'main', routes, publicRoutes: [], themed: true }
