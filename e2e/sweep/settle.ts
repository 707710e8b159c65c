import { gatewayOfHost } from '@simulator/gateways/hosts'
import { setTimeout as pause } from 'node:timers/promises'
import type { Page, Request } from 'playwright-core'
import type { Phone } from '../driver/phone'
import { readScreen } from './readScreen'
import type { Work } from './watchWork'

/** As the page's own count names it. */
const DOCUMENT = 'the document'

const LOOK_EVERY_MS = 40
/** Only a broken page uses it up. It is long because several phones share the machine with other journeys. */
const PATIENCE_MS = 40_000
/** A blank page or a spinner for which nothing has been under way this long will stay. */
const STUCK_AFTER_MS = 5000

export const goesToGateway = (address: string) =>
  URL.canParse(address) && Boolean(gatewayOfHost(new URL(address).host))

/** Pictures, styles and modules, which the pages' own count does not see. */
function watchFiles(tab: Page) {
  const files = { begun: 0, pending: new Set<Request>() }
  tab.on('request', (request) => {
    // A video streams for as long as it plays.
    if (['fetch', 'media'].includes(request.resourceType())) return
    files.begun++
    files.pending.add(request)
  })
  tab.on('requestfinished', (request) => files.pending.delete(request))
  tab.on('requestfailed', (request) => files.pending.delete(request))
  return files
}

export interface Expectation {
  /** The gateways do not answer, so a page at rest is one that waits for them. */
  isWaiting?: boolean
  /** A blank page or a spinner is taken as it is. Otherwise they mean that more is to come. */
  mayBeUnfinished?: boolean
}

type Look = Work & { unfinished: string[] }

const busyWith = (what: string): Look => ({ begun: 0, pending: [what], unfinished: [] })

/**
 * Gives the function that waits until phone and page are at rest: nothing is under way, and nothing began between
 * two looks. It answers with what was still going on when its patience ended.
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
    // A document is complete only with its pictures, and some of these lie on the gateways.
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
      // A page may close or load anew under a look.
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
