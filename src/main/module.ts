import type { SmallModule } from '@/smallModules/module'
import { routes } from './routes'

// No route is public: signing in needs the device fields, which the guard takes from the shell.
export const mainModule: SmallModule = { localKey: 'main', routes, publicRoutes: [], themed: true }
