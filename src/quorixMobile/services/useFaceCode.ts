import { getCurrentInstance } from 'vue'
import { loadViewAhead } from '@/common/ui/lazy/lazyView'

/** The face of a card is a style page. Its code comes beside the card's data, or the card would first show blank. */
export function useFaceCode(): void {
  const { H5Style } = getCurrentInstance()?.appContext.components ?? {}
  // The face asks for it again, and says so if it does not come.
  Promise.resolve(loadViewAhead(H5Style)).catch(() => undefined)
}
