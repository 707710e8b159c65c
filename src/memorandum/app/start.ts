import type { RouteRecordRaw } from 'vue-router'
import { mountModule } from '@/common/start'
import App from './App.vue'
import { loadUserBeforeNavigation } from './guard'
import { showStartProgress } from './startProgress'

export function startMemorandum(routes: RouteRecordRaw[]) {
  const started = mountModule({ root: App, routes, prepare: loadUserBeforeNavigation })
  showStartProgress(started.router.isReady())
  return started
}
