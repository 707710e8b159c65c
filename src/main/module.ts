import type { SmallModule } from '@/smallModules/module'
import { routes } from './routes'

// `publicRoutes` is empty, because signing in needs the id and the name of the device. The route guard loads
// them from the shell, but not for public routes.
export const mainModule: SmallModule = { localKey: 'main', routes, publicRoutes: [], themed: true }
