import { createPinia } from 'pinia'
import { createApp } from 'vue'
import type { RouteRecordRaw } from 'vue-router'
import { createPageRouter } from '@/common/pageRouter'
import '@/common/theme/base.css'
import { refetchFailedCode } from '@/common/ui/lazy/refetchFailedCode'
import App from './App.vue'
import { guardRoutes } from './guard'
import { showStartProgress } from './startProgress'

export function startMemorandum(routes: RouteRecordRaw[]) {
  refetchFailedCode()
  const app = createApp(App).use(createPinia())
  const router = createPageRouter(routes)
  guardRoutes(router)
  app.use(router).mount('#app')
  showStartProgress(router.isReady())
  return { app, router }
}
