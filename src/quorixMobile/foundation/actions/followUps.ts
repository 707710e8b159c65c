// After a save, a page may send more requests and ignore their responses. If the web view closes before these
// requests have ended, they are cancelled. So the page waits for them before it closes.

const LONGEST_WAIT_MS = 2000
const underWay = new Set<Promise<unknown>>()

/**
 * Registers a request that is sent after a save and whose response is ignored. `waitBrieflyForFollowUps`
 * waits for it. If the request fails, the error message appears automatically.
 */
export function trackFollowUp(request: unknown): void {
  const forget = () => void underWay.delete(settled)
  const settled: Promise<void> = Promise.resolve(request).then(forget, forget)
  underWay.add(settled)
}

/**
 * Waits until all registered requests have ended, but no longer than two seconds. A page calls this after a
 * save, before it closes.
 */
export const waitBrieflyForFollowUps = () =>
  Promise.race([Promise.all(underWay), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))])
