import type { RouteRecordRaw } from 'vue-router'
import { mountModule } from '@/common/start'
import App from './App.vue'
import { guardRoutes } from './guard'
import { showStartProgress } from './startProgress'

export function startMemorandum(routes: RouteRecordRaw[]) {
  const started = mountModule({ root: App, routes, prepare: guardRoutes })
  showStartProgress(started.router.isReady())
  return started
}
