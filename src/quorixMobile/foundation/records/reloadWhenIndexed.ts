import { getCurrentScope } from 'vue'
import { isInBackground, reloadInBackground } from '@/common/http/backgroundReload'
import { INDEXING_MS } from '@/common/use/useKeepUpToDate'

/**
 * Returns a function that calls `reload` after a short delay. Use it for everything that is reloaded after the user has
 * added, edited or deleted a record, because the server needs a moment to list the change. A background reload stays
 * one.
 * If this function is called during the setup of a component, nothing is reloaded after the component was removed.
 */
export function reloadWhenIndexed(reload: () => unknown): () => void {
  const scope = getCurrentScope()
  return () => {
    const isSilent = isInBackground()
    setTimeout(() => {
      if (scope?.active === false) return
      void (isSilent ? reloadInBackground(reload) : reload())
    }, INDEXING_MS)
  }
}
