import { openPage } from '@/common/bridge/openPage'
import { logUnlessShown } from '@/common/http/failure'
import { readJsonRecord } from '@/common/json'
import type { BackResult } from '@/common/types/pages'

/** Opens pages on which the user may save something, and refreshes the affected data afterwards. */
export function useRefreshAfterSave() {
  let pending: (() => unknown) | undefined

  /**
   * Handles the result of the opened page. If that page has saved something, runs the pending refresh. In any
   * case, the pending refresh is removed.
   */
  function onRefresh(result?: BackResult) {
    const refresh = pending
    pending = undefined
    if (result?.refresh === '1') Promise.resolve(refresh?.()).catch(logUnlessShown)
  }

  function openForResult(route: string, onSaved: () => unknown) {
    pending = onSaved
    openPage(route, {}, (answer) => onRefresh(readJsonRecord<BackResult>(answer)))
  }

  return { onRefresh, openForResult }
}
