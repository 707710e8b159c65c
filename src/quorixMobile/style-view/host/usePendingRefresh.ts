import { openPage } from '@/common/bridge/openPage'
import { alreadyShown } from '@/common/http/failure'
import { readJsonRecord } from '@/common/json'
import type { BackResult } from '@/common/types/pages'

/** What is to be read again once the page that the user went to has saved something. */
export function usePendingRefresh() {
  let pending: (() => unknown) | undefined

  /** Any result uses the pending refresh up. */
  function onRefresh(result?: BackResult) {
    const refresh = pending
    pending = undefined
    if (result?.refresh === '1') Promise.resolve(refresh?.()).catch(alreadyShown)
  }

  function openForResult(route: string, onSaved: () => unknown) {
    pending = onSaved
    openPage(route, {}, (answer) => onRefresh(readJsonRecord<BackResult>(answer)))
  }

  return { onRefresh, openForResult }
}
