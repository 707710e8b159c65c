// When a web view closes, its pending requests are cancelled, even those whose response nobody needs. So a
// page that closes after a save first waits for these requests.

const LONGEST_WAIT_MS = 2000
const underWay = new Set<Promise<unknown>>()

/**
 * Registers a request that is sent after a save and whose response is ignored, so that `followUpsSettled`
 * waits for it. If the request fails, its client shows the error message.
 */
export function trackFollowUp(request: unknown): void {
  const forget = () => void underWay.delete(settled)
  const settled: Promise<void> = Promise.resolve(request).then(forget, forget)
  underWay.add(settled)
}

/**
 * Resolves when all registered requests have ended, but after two seconds at the latest. A page calls this
 * before it closes after a save.
 */
export const followUpsSettled = () =>
  Promise.race([Promise.all(underWay), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))])
