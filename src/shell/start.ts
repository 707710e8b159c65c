import { createPinia } from 'pinia'
import { closeToast } from 'vant'
import { createApp } from 'vue'
import { createPageRouter } from '@/common/pageRouter'
import { askUserInfo } from '@/common/session/userInfo'
import '@/common/theme/base.css'
import { applyTheme } from '@/common/theme/theme'
import { directiveLoader } from './directives/directiveLoader'
import { nativeLoginGuard } from './guard'
import ModuleRoot from './layout/ModuleRoot.vue'
import { setRunningModule, type SmallModule } from './module'

export function startModule(module: SmallModule) {
  setRunningModule(module)
  if (module.themed) void askUserInfo().then((info) => info && applyTheme(info.theme))

  const router = createPageRouter([...module.routes, ...module.publicRoutes])
  router.beforeEach(nativeLoginGuard(module.publicRoutes))
  router.afterEach(() => closeToast())

  const app = createApp(ModuleRoot).use(createPinia()).use(router).use(directiveLoader, router)
  app.mount('#app')
  return { app, router }
}
