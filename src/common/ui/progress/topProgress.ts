import { h, render } from 'vue'
import AppProgress from './AppProgress.vue'

/**
 * Shows a progress bar at the top of the page while `work` runs. Unlike `whileLoading`, it does not block the
 * page.
 */
export async function withTopProgress<T>(work: () => Promise<T>): Promise<T> {
  const container = document.body.appendChild(document.createElement('div'))
  container.style.cssText = 'position:fixed;top:var(--safe-top);left:0;right:0;z-index:var(--layer-top)'
  render(h(AppProgress), container)
  try {
    return await work()
  } finally {
    render(null, container)
    container.remove()
  }
}
