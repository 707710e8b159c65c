import type { Component } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { askUserInfo, safeAreaOf } from '@/common/session/userInfo'
import { mountModule } from '@/common/start'
import { applyTheme } from '@/common/theme/theme'
import { coverLostPages } from '@/common/ui/lazy/coverLostPages'
import { allowEmbeds, type Embeds } from './actions/embeds'
import { nativeUserInfoGuard } from './guard'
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

export function startApp({ routes, globalComponents, embeds }: ModuleParts) {
  allowEmbeds(embeds)
  void takeLookFromShell()

  return mountModule({
    root: App,
    routes,
    scrollBehavior: () => ({ top: 0 }),
    prepare(router, app) {
      coverLostPages(router)
      router.beforeEach(nativeUserInfoGuard)
      for (const [name, component] of Object.entries(globalComponents)) app.component(name, component)
    },
  })
}
