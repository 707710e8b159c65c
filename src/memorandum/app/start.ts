import { createPinia } from 'pinia'
import { createApp } from 'vue'
import { createRouter, createWebHashHistory, type RouteRecordRaw } from 'vue-router'
import '@/common/theme/base.css'
import { refetchFailedCode } from '@/common/ui/lazy/refetchFailedCode'
import App from './App.vue'
import { guardRoutes } from './guard'
import { showStartProgress } from './startProgress'

export function startMemorandum(routes: RouteRecordRaw[]) {
  refetchFailedCode()
  const app = createApp(App).use(createPinia())
  const router = createRouter({ history: createWebHashHistory(), routes })
  guardRoutes(router)
  app.use(router).mount('#app')
  showStartProgress(router.isReady())
  return { app, router }
}
