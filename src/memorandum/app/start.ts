import type { RouteRecordRaw } from 'vue-router'
import { mountModule } from '@/common/start'
import App from './App.vue'
import { loadUserBeforeNavigation } from './guard'

/**
 * The time after which the progress bar is loaded. If the app starts faster, no progress bar is needed, and
 * its code is not loaded.
 */
const SLOW_START_MS = 1000

/**
 * Shows a progress bar at the top of a web view that is still blank, until the first page or the no-network
 * screen is displayed.
 */
function showStartProgress(firstNavigation: Promise<unknown>): void {
  // Ignore a failed navigation here, because the route guard reports it.
  const ended = firstNavigation.catch(() => {})

  async function show() {
    const { withTopProgress } = await import('@/common/ui/progress/topProgress')
    await withTopProgress(() => ended)
  }

  const timer = setTimeout(() => void show().catch(() => {}), SLOW_START_MS)
  void ended.then(() => clearTimeout(timer))
}

export function startMemorandum(routes: RouteRecordRaw[]) {
  const started = mountModule({ root: App, routes, prepare: loadUserBeforeNavigation })
  showStartProgress(started.router.isReady())
  return started
}
