import type { LauncherEntry } from '@simulator/phone/home/launcher'
import { startBackendServer, type SiteFolders } from '@simulator/server/builtSite'
import type { Browser, Frame, Page } from 'playwright-core'
import { phoneSized, watchErrors } from '../driver/browser'
import { startPhone } from '../driver/phone'
import { createSettle, goesToGateway, type Expectation } from './settle'
import { createSwitchedBackend, type GatewayState } from './switchedBackend'
import { watchShifts } from './watchShifts'
import { watchWork } from './watchWork'

export const SMALL_SCREEN = { width: 320, height: 568 }

/** Matches every printed error that has a stack trace. */
const ANY_PRINTED_ERROR = /\n\s+at /

function watchRequests(tab: Page) {
  const traffic = { hasAskedGateway: false, missing: [] as string[] }
  tab.on('request', (request) => {
    const isCall = ['fetch', 'xhr'].includes(request.resourceType())
    if (isCall && goesToGateway(request.url())) traffic.hasAskedGateway = true
    const { protocol, hostname } = new URL(request.url())
    if (protocol.startsWith('http') && !hostname.endsWith('localhost')) traffic.missing.push(request.url())
  })
  tab.on('response', (response) => {
    const { pathname } = new URL(response.url())
    if (response.status() === 404 && pathname !== '/favicon.ico') traffic.missing.push(pathname)
  })
  return traffic
}

interface Place {
  browser: Browser
  folders: SiteFolders
}

async function startOn(tab: Page, siteUrl: string, gateways: Gateways) {
  await tab.addInitScript(watchWork)
  await tab.addInitScript(watchShifts)
  const errors = watchErrors(tab.context(), ANY_PRINTED_ERROR)
  const traffic = watchRequests(tab)
  const phone = await startPhone(tab, siteUrl)
  const { identityId = '' } = (await phone.user()) ?? {}
  const settleAs = createSettle(phone)

  /** Each of these functions returns what was recorded since its last call. */
  const news = {
    takeToasts: () => tab.evaluate(() => window.sweepWatch.takeToasts()),
    takeErrors: () => errors.splice(0),
    takeUnanswered: () => [...gateways.unanswered.splice(0), ...traffic.missing.splice(0)],
  }

  function visit(entry: LauncherEntry) {
    const mayBeUnfinished = Boolean(entry.differs?.blank ?? entry.differs?.restless)
    const settle = (expectation?: Expectation) =>
      settleAs({ isWaiting: gateways.state === 'slow', mayBeUnfinished, ...expectation })

    return {
      ...news,
      phone,
      settle,
      /**
       * Opens the page from the phone's home screen, and waits until the page has settled. If this takes too
       * long, returns what is still pending.
       */
      async open(state: GatewayState) {
        await phone.signInAs(identityId)
        gateways.switchTo(state)
        traffic.hasAskedGateway = false
        await tab.evaluate((sent) => window.phoneRemote.launch(sent), entry)
        return settle()
      },
      /**
       * Makes slow gateways respond to one request at a time, the newest request first. Waits after each
       * response until the page has settled. The newest request usually belongs to content further down. This
       * content is then already visible when a later response moves it, so the test finds the layout shift.
       */
      async answerStepwise() {
        while (gateways.answerNewest()) await settle()
      },
      hasAskedGateway: () => traffic.hasAskedGateway,
      /**
       * Runs `work` in the topmost web view. Returns undefined if there is none, or if it closes in the
       * meantime.
       */
      async inPage<Result>(work: (page: Frame) => Promise<Result>) {
        const page = await phone.topNow()
        if (typeof page !== 'object') return undefined
        return work(page).catch(async (error: unknown) => {
          if ((await phone.topNow()) === page) throw error
          return undefined
        })
      },
    }
  }

  /** Resets the phone and its backend to their original data. Returns false if something is still pending. */
  async function startAnew(): Promise<boolean> {
    gateways.switchTo('up')
    // Signs in again, because this also closes all pages. An open page could write into the new data.
    await phone.signInAs(identityId)
    const underWay = await settleAs({ mayBeUnfinished: true })
    await tab.evaluate(() => window.phoneRemote.resetData())
    await tab.context().clearCookies()
    await tab.evaluate(() => window.sweepWatch.forget())
    news.takeErrors()
    news.takeUnanswered()
    return !underWay.length
  }

  return { visit, startAnew }
}

type Gateways = ReturnType<typeof createSwitchedBackend>['gateways']
export type Visit = ReturnType<Awaited<ReturnType<typeof startOn>>['visit']>

/** Starts a simulated phone with a small screen and a backend of its own. */
async function startSmallPhone({ browser, folders }: Place) {
  const { backend, gateways } = createSwitchedBackend()
  const site = await startBackendServer(backend, folders)
  const context = await browser.newContext({ ...phoneSized, viewport: SMALL_SCREEN })
  async function close() {
    await context.close()
    site.close()
  }
  try {
    return { ...(await startOn(await context.newPage(), site.url, gateways)), close }
  } catch (error) {
    await close()
    throw error
  }
}

type Work<Result> = (visit: Visit) => Promise<Result>

/** Opens an entry of the home screen on a new simulated phone, which is closed afterwards. */
export async function visitEntry<Result>(place: Place, entry: LauncherEntry, work: Work<Result>) {
  const phone = await startSmallPhone(place)
  return work(phone.visit(entry)).finally(phone.close)
}

/** A simulated phone is replaced after this number of entries. By then, its memory has doubled. */
const MOST_VISITS = 25

/**
 * Opens many entries of the home screen with a few simulated phones, which are reset after each entry.
 * Starting a new phone would take longer than the check itself, and the browser would have to compile all
 * code again.
 */
export function sharePhones(place: Place) {
  type SharedPhone = Awaited<ReturnType<typeof startSmallPhone>> & { visits: number }
  const open = new Set<SharedPhone>()
  const free: SharedPhone[] = []

  async function start() {
    const phone = { ...(await startSmallPhone(place)), visits: 0 }
    open.add(phone)
    return phone
  }

  async function close(phone: SharedPhone) {
    open.delete(phone)
    await phone.close()
  }

  return {
    async visitEntry<Result>(entry: LauncherEntry, work: Work<Result>) {
      const phone = free.pop() ?? (await start())
      let isSound = false
      try {
        const result = await work(phone.visit(entry))
        isSound = ++phone.visits < MOST_VISITS && (await phone.startAnew().catch(() => false))
        return result
      } finally {
        if (isSound && open.has(phone)) free.push(phone)
        else await close(phone)
      }
    },
    close: () => Promise.all([...open].map(close)),
  }
}
