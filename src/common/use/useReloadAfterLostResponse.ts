import { getCurrentScope, onScopeDispose, watch } from 'vue'
import { lostResponses } from '../http/lostResponses'

/**
 * After a record has been saved, the search of the backend needs this time (in milliseconds) until it finds
 * the record.
 */
export const INDEXING_MS = 800

/**
 * Calls `reload` after the response to any change was lost. The server may have made the change, so this part
 * of the page may show an old state. Without a reload, users would repeat a change that has already worked.
 * `reload` must not remove what the user has typed. Lists (`usePagedList`, `useWholeList`, `useLazyTree`)
 * already call this function.
 */
export function useReloadAfterLostResponse(reload: () => unknown): void {
  let timer: ReturnType<typeof setTimeout> | undefined
  watch(lostResponses, () => {
    clearTimeout(timer)
    timer = setTimeout(reload, INDEXING_MS)
  })
  if (getCurrentScope()) onScopeDispose(() => clearTimeout(timer))
}
