import { askUserInfo } from '@/common/session/userInfo'
import { mountModule } from '@/common/start'
import { applyTheme } from '@/common/theme/theme'
import { showPageLoadErrors } from '@/common/ui/lazy/showPageLoadErrors'
import { closeToast } from '@/common/ui/toast'
import { directiveLoader } from './directives/directiveLoader'
import { nativeLoginGuard } from './guard'
import ModuleRoot from './layout/ModuleRoot.vue'
import { setRunningModule, type SmallModule } from './module'

export function startModule(module: SmallModule) {
  setRunningModule(module)
  if (module.themed) void askUserInfo().then((info) => info && applyTheme(info.theme))

  return mountModule({
    root: ModuleRoot,
    routes: [...module.routes, ...module.publicRoutes],
    prepare(router, app) {
      showPageLoadErrors(router)
      router.beforeEach(nativeLoginGuard(module.publicRoutes))
      router.afterEach(() => closeToast())
      directiveLoader(app, router)
    },
  })
}
