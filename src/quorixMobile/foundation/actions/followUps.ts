// Closing a web view ends its requests, also those that nobody waits for.

const LONGEST_WAIT_MS = 2000
const underWay = new Set<Promise<unknown>>()

/** Notes a request that follows a save and whose answer is not read. Its client shows a failure. */
export function trackFollowUp(request: unknown): void {
  const forget = () => void underWay.delete(settled)
  const settled: Promise<void> = Promise.resolve(request).then(forget, forget)
  underWay.add(settled)
}

/** For a page that closes on a save: waits for the follow-ups, but not for long. */
export const followUpsSettled = () =>
  Promise.race([Promise.all(underWay), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT_MS))])
