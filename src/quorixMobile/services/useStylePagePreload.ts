import { getCurrentInstance } from 'vue'
import { preloadView } from '@/common/ui/lazy/lazyView'

/**
 * Loads the code that displays style pages while a page is still loading the data of a card or a unit.
 * Otherwise the page would be blank at first. The returned promise resolves when the code has loaded. It
 * never fails.
 */
export function useStylePagePreload(): Promise<unknown> {
  const { H5Style } = getCurrentInstance()?.appContext.components ?? {}
  // If the code cannot be loaded here, the style page loads it again when it is rendered, and shows an error
  // if that fails, too.
  return Promise.resolve(preloadView(H5Style)).catch(() => undefined)
}
