// Simulates a slow or broken connection to the backend. The delays use the page's fake clock, so the test
// does not have to wait. A failed test can be repeated exactly, because the same delays and errors always
// have the same result.
import { respondWithFault, type Fault } from '@simulator/gateways/faults'
import { flushPromises } from '@vue/test-utils'
import { vi } from 'vitest'

/** What happens to a response: its delay in milliseconds, and an error if there is one. */
export interface Fate {
  delay: number
  kind?: Fault['kind']
}

const STEP_MS = 100
/**
 * How long `settle` waits for another request. Some requests are only sent after a pause, and this time is
 * longer than every such pause.
 */
const QUIET_MS = 600

/**
 * Delays the responses of the backend, or replaces them by errors. `fateOf` decides this for each request,
 * and receives its URL and body. The backend must be connected before, and the timers must be fake.
 */
export function simulateBadConnection(fateOf: (request: string) => Fate) {
  const send = globalThis.fetch
  const pendingResponses = new Set<() => void>()
  let runningRequests = 0
  let sent = 0

  const travel = (delay: number) =>
    new Promise<void>((resolve) => {
      function arrive() {
        clearTimeout(timer)
        pendingResponses.delete(arrive)
        resolve()
      }
      const timer = setTimeout(arrive, delay)
      pendingResponses.add(arrive)
    })

  vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
    sent++
    const { delay, kind } = fateOf([url, init.body].filter((part) => typeof part === 'string').join(' '))
    const serve = () => send(url, init)
    runningRequests++
    const answer = kind ? respondWithFault({ path: '', kind }, serve) : serve()
    // Ignores an error at this point. The page gets the same error later, after the delay.
    await answer.catch(() => undefined).finally(() => runningRequests--)
    const aborted = new Promise<never>((_, reject) => {
      init.signal?.addEventListener('abort', () => reject(new Error('aborted')))
    })
    if (delay) await Promise.race([travel(delay), aborted])
    return answer
  })

  /**
   * Waits until the backend has finished all requests. The page's fake clock does not move during this time.
   * Afterwards, waits a little longer, because the page reads a response in several asynchronous steps.
   */
  async function waitForBackend() {
    for (let quiet = 0; quiet < 3; quiet = runningRequests ? 0 : quiet + 1) await flushPromises()
  }

  async function pass(time: number) {
    await waitForBackend()
    for (let left = time; left > 0; left -= STEP_MS) {
      await vi.advanceTimersByTimeAsync(Math.min(STEP_MS, left))
      await waitForBackend()
    }
  }

  return {
    /** Moves the page's clock forward by `time` milliseconds, in small steps. */
    pass,
    /** Moves the clock forward until `find` returns a value, but by no more than `longest` milliseconds. */
    async passUntil<Found>(find: () => Found, longest: number): Promise<Found> {
      await waitForBackend()
      for (let left = longest; left > 0 && !find(); left -= STEP_MS) await pass(STEP_MS)
      return find()
    },
    /** Moves the clock forward until the page sends no more requests, and all responses have arrived. */
    async settle() {
      let before: number
      do {
        before = sent
        await pass(QUIET_MS)
      } while (sent > before || pendingResponses.size)
    },
    isQuiet: () => !pendingResponses.size,
    /** Lets all pending responses arrive immediately. */
    deliver: () => [...pendingResponses].forEach((arrive) => arrive()),
  }
}

export type BadConnection = ReturnType<typeof simulateBadConnection>
