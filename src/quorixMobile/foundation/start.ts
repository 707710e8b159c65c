import { createPinia } from 'pinia'
import { createApp, type Component } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { createPageRouter } from '@/common/pageRouter'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import '@/common/theme/base.css'
import { applyTheme } from '@/common/theme/theme'
import { allowEmbeds, type Embeds } from './actions/embeds'
import { nativeUserInfoGuard } from './guard'
import { refetchFailedCode } from '@/common/ui/lazy/refetchFailedCode'
import App from './root/App.vue'
import { useAppStore } from './store/appStore'

/** Public pages pass the guard without asking the shell, but they too wear its colours and avoid its bars. */
async function takeLookFromShell() {
  const info = await askUserInfo()
  if (!info) return
  applyTheme(info.theme)
  useAppStore().setHeadHeight(safeAreaOf(info))
}

/** What the subjects bring. */
interface ModuleParts {
  routes: RouteRecordRaw[]
  globalComponents: Record<string, Component>
  embeds: Embeds
}

export function startApp(module: ModuleParts) {
  refetchFailedCode()
  const app = createApp(App).use(createPinia())
  void takeLookFromShell()

  for (const [name, component] of Object.entries(module.globalComponents)) app.component(name, component)
  allowEmbeds(module.embeds)

  const appRouter = createPageRouter(module.routes, { scrollBehavior: () => ({ top: 0 }) })
  appRouter.beforeEach(nativeUserInfoGuard)
  app.use(appRouter).mount('#app')
}
