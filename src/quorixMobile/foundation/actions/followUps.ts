// After a save, a page may send more requests and ignore their responses. If the web view closes before these
// requests have ended, they are cancelled. So the page waits for them before it closes.

import { isCancelled, logUnlessShown, Refusal } from '@/common/http/failure'
import { reloadOpenPages } from '@/common/http/lostResponses'
import { toast } from '@/common/ui/toast'
import { toastFailed } from '../http/toastFailed'

const MAY_BE_INCOMPLETE = '操作已成功，但后续处理可能未完成'
const LONGEST_WAIT_MS = 2000
const underWay = new Set<Promise<unknown>>()

/**
 * Says that the save itself has worked. The usual message of a failed request advises the user to try again, and
 * the user would then enter the record a second time.
 */
function warn(error: unknown) {
  if (error instanceof Refusal) return toastFailed(MAY_BE_INCOMPLETE, error)
  logUnlessShown(error)
  if (!isCancelled(error)) toast(MAY_BE_INCOMPLETE, 3000)
}

/**
 * Registers a request that is sent after a save and whose response is ignored. `waitBrieflyForFollowUps`
 * waits for it. If the request fails, the user sees a message. So send it with the option `failsInPlace`.
 * When the request has ended, the open pages reload, because the server may have changed the record, for example its
 * amount.
 */
export function trackFollowUp(request: Promise<unknown>): void {
  const settled: Promise<void> = request
    .then(() => undefined, warn)
    .finally(() => {
      underWay.delete(settled)
      reloadOpenPages()
    })
  underWay.add(settled)
}

/**
 * Waits until all registered requests have ended, but no longer than two seconds. A page calls this after a
 * save, before it closes.
 */
export const waitBrieflyForFollowUps = () =>
  Promise.race([Promise.all(underWay), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))])
