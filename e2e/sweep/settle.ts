import { gatewayOfHost } from '@simulator/gateways/hosts'
import { setTimeout as pause } from 'node:timers/promises'
import type { Page, Request } from 'playwright-core'
import type { Phone } from '../driver/phone'
import { readScreen } from './readScreen'
import type { Work } from './watchWork'

/** The name that `watchWork.ts` uses for a document that is still loading. */
const DOCUMENT = 'the document'

const LOOK_EVERY_MS = 40
/**
 * How long to wait for a page. Only a broken page needs all of this time. It is long, because several phones
 * and other journeys share the machine.
 */
const PATIENCE_MS = 40_000
/**
 * How long a page may be blank or show a spinner while nothing is loading. After this time, the page counts
 * as stuck.
 */
const STUCK_AFTER_MS = 5000

export const goesToGateway = (address: string) =>
  URL.canParse(address) && Boolean(gatewayOfHost(new URL(address).host))

/** Counts the requests for pictures, styles and modules, because `watchWork.ts` does not see them. */
function watchFiles(tab: Page) {
  const files = { begun: 0, pending: new Set<Request>() }
  tab.on('request', (request) => {
    // Ignores `fetch` requests, because `watchWork.ts` counts them. Also ignores the request for a video,
    // because it does not end while the video is playing.
    if (['fetch', 'media'].includes(request.resourceType())) return
    files.begun++
    files.pending.add(request)
  })
  tab.on('requestfinished', (request) => files.pending.delete(request))
  tab.on('requestfailed', (request) => files.pending.delete(request))
  return files
}

export interface Expectation {
  /**
   * True while the test prevents the servers from responding. Pending requests to these servers are then
   * ignored. Otherwise, the page would never count as settled.
   */
  isWaiting?: boolean
  /** If true, the page may be blank or show a spinner. Otherwise, such a page counts as still loading. */
  mayBeUnfinished?: boolean
}

type Look = Work & { unfinished: string[] }

const busyWith = (what: string): Look => ({ begun: 0, pending: [what], unfinished: [] })

/**
 * Returns a function that waits until the phone and its topmost page have settled: nothing is pending, and
 * nothing has begun between two checks. If this takes too long, the function returns what is still pending.
 */
export function createSettle(phone: Pick<Phone, 'screen' | 'topNow'>) {
  const files = watchFiles(phone.screen)

  async function look({ isWaiting, mayBeUnfinished }: Expectation): Promise<Look> {
    const page = await phone.topNow()
    if (page === 'opening') return busyWith('the web view')
    const ofPage = await page?.evaluate(() => window.sweepWatch.look())
    const ofPhone = await phone.screen.evaluate(() => window.sweepWatch.look())
    const loading = [...files.pending].filter((file) => file.frame() === page).map((file) => file.url())
    const all = [...(ofPage?.pending ?? []), ...ofPhone.pending, ...loading]
    // A document counts as loading until all its pictures have loaded. So while the gateways do not respond
    // (`isWaiting`), a document that waits for a picture from a gateway is ignored.
    const waitsForPicture = loading.some(goesToGateway)
    const mayWait = (what: string) => goesToGateway(what) || (waitsForPicture && what === DOCUMENT)
    const pending = all.filter((what) => !(isWaiting && mayWait(what)))

    const mustBeFinished = !pending.length && !isWaiting && !mayBeUnfinished
    const screen = mustBeFinished ? await page?.evaluate(readScreen) : undefined
    return {
      begun: files.begun + ofPhone.begun + (ofPage?.begun ?? 0),
      pending,
      unfinished: screen?.hasSpinner ? ['a spinner'] : screen?.isBlank ? ['something to show'] : [],
    }
  }

  return async function settle(expectation: Expectation = {}): Promise<string[]> {
    const deadline = Date.now() + PATIENCE_MS
    let last = busyWith('a first look')
    let lastWorkAt = Date.now()
    for (;;) {
      // If the page closes or reloads during the check, the check is repeated.
      const now = await look(expectation).catch((error: Error) => busyWith(error.message))
      const isQuiet = !now.pending.length && !last.pending.length && now.begun === last.begun
      if (!isQuiet) lastWorkAt = Date.now()
      else if (!now.unfinished.length || Date.now() - lastWorkAt > STUCK_AFTER_MS) return now.unfinished
      if (Date.now() > deadline) return now.pending.length ? now.pending : ['ever new work']
      last = now
      await pause(LOOK_EVERY_MS)
    }
  }
}
