// A bad network on the page's own clock: no test waits for it, and the same fates make the same run.
import { answerWithFault, type Fault } from '@simulator/gateways/faults'
import { flushPromises } from '@vue/test-utils'
import { vi } from 'vitest'

/** When an answer comes, and what else is wrong with it. */
export interface Fate {
  delay: number
  kind?: Fault['kind']
}

const STEP_MS = 100
/** Longer than the pause that some questions wait for. */
const QUIET_MS = 600

/** Lays the line between the page and its backend, which must be there already. The timers must be fake. */
export function layUnevenLine(fateOf: (question: string) => Fate) {
  const send = globalThis.fetch
  const underWay = new Set<() => void>()
  let atWork = 0
  let sent = 0

  const travel = (delay: number) =>
    new Promise<void>((resolve) => {
      function arrive() {
        clearTimeout(timer)
        underWay.delete(arrive)
        resolve()
      }
      const timer = setTimeout(arrive, delay)
      underWay.add(arrive)
    })

  vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
    sent++
    const { delay, kind } = fateOf([url, init.body].filter((part) => typeof part === 'string').join(' '))
    const serve = () => send(url, init)
    atWork++
    const answer = kind ? answerWithFault({ path: '', kind }, serve) : serve()
    // A broken connection is noticed late, too.
    await answer.catch(() => undefined).finally(() => atWork--)
    const aborted = new Promise<never>((_, reject) => {
      init.signal?.addEventListener('abort', () => reject(new Error('aborted')))
    })
    if (delay) await Promise.race([travel(delay), aborted])
    return answer
  })

  /** The backend works in real time, of which the page's clock must see nothing. A body is read in steps of its own. */
  async function rest() {
    for (let quiet = 0; quiet < 3; quiet = atWork ? 0 : quiet + 1) await flushPromises()
  }

  async function pass(time: number) {
    await rest()
    for (let left = time; left > 0; left -= STEP_MS) {
      await vi.advanceTimersByTimeAsync(Math.min(STEP_MS, left))
      await rest()
    }
  }

  return {
    /** Lets time go by on the page. */
    pass,
    /** The same until `find` gives something, but for `longest` at most. */
    async passUntil<Found>(find: () => Found, longest: number): Promise<Found> {
      await rest()
      for (let left = longest; left > 0 && !find(); left -= STEP_MS) await pass(STEP_MS)
      return find()
    },
    /** The same until nothing is asked any more. */
    async settle() {
      let before: number
      do {
        before = sent
        await pass(QUIET_MS)
      } while (sent > before || underWay.size)
    },
    isQuiet: () => !underWay.size,
    /** All that is under way arrives now. */
    deliver: () => [...underWay].forEach((arrive) => arrive()),
  }
}

export type UnevenLine = ReturnType<typeof layUnevenLine>
