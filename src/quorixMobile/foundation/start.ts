import type { Component } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import { mountModule } from '@/common/start'
import { applyTheme } from '@/common/theme/theme'
import { showPageLoadErrors } from '@/common/ui/lazy/showPageLoadErrors'
import { setEmbeddableComponents, type Embeds } from './actions/embeds'
import { nativeUserInfoGuard } from './guard'
import App from './root/App.vue'
import { useAppStore } from './store/appStore'

/**
 * Gets the colours and the heights of the phone's status bar and navigation bar from the native app. The
 * navigation guard also loads the heights, but not for public pages.
 */
async function takeLookFromShell() {
  const info = await askUserInfo()
  if (!info) return
  applyTheme(info.theme)
  useAppStore().setHeadHeight(safeAreaOf(info))
}

/**
 * The routes and components of all features. `embeds` contains the components that administrators can choose,
 * for example for a button.
 */
interface ModuleParts {
  routes: RouteRecordRaw[]
  globalComponents: Record<string, Component>
  embeds: Embeds
}

export function startApp({ routes, globalComponents, embeds }: ModuleParts) {
  setEmbeddableComponents(embeds)
  void takeLookFromShell()

  return mountModule({
    root: App,
    routes,
    scrollBehavior: () => ({ top: 0 }),
    prepare(router, app) {
      showPageLoadErrors(router)
      router.beforeEach(nativeUserInfoGuard)
      for (const [name, component] of Object.entries(globalComponents)) app.component(name, component)
    },
  })
}
