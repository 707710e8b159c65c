import { getCurrentInstance } from 'vue'
import { loadViewAhead } from '@/common/ui/lazy/lazyView'

/**
 * The face of a card or a unit is a style page. Its code comes beside the data, or the page would first show blank.
 * Ends when it is there.
 */
export function useFaceCode(): Promise<unknown> {
  const { H5Style } = getCurrentInstance()?.appContext.components ?? {}
  // The face asks for it again, and says so if it does not come.
  return Promise.resolve(loadViewAhead(H5Style)).catch(() => undefined)
}
