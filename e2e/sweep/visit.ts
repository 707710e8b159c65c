import type { LauncherEntry } from '@simulator/phone/home/launcher'
import { serveBuiltSite, type SiteFolders } from '@simulator/server/builtSite'
import type { Browser, Frame, Page } from 'playwright-core'
import { phoneSized, watchErrors } from '../driver/browser'
import { startPhone } from '../driver/phone'
import { createSettle, goesToGateway, type Expectation } from './settle'
import { createSwitchedBackend, type GatewayState } from './switchedBackend'
import { watchShifts } from './watchShifts'
import { watchWork } from './watchWork'

export const SMALL_SCREEN = { width: 320, height: 568 }

/** An error with its stack, of whatever class. */
const ANY_PRINTED_ERROR = /^\w+(: .*)?\n\s+at /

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

async function startVisit(tab: Page, siteUrl: string, entry: LauncherEntry, gateways: Gateways) {
  await tab.addInitScript(watchWork)
  await tab.addInitScript(watchShifts)
  const errors = watchErrors(tab.context(), ANY_PRINTED_ERROR)
  const traffic = watchRequests(tab)
  const phone = await startPhone(tab, siteUrl)
  const { identityId = '' } = (await phone.user()) ?? {}
  const settleAs = createSettle(phone)
  const mayBeUnfinished = Boolean(entry.differs?.blank ?? entry.differs?.restless)
  const settle = (expectation?: Expectation) =>
    settleAs({ isWaiting: gateways.state === 'slow', mayBeUnfinished, ...expectation })

  return {
    phone,
    settle,
    /** Opens the entry from the home screen, and answers as `settle` does. */
    async open(state: GatewayState) {
      await phone.signInAs(identityId)
      gateways.switchTo(state)
      traffic.hasAskedGateway = false
      await tab.evaluate((sent) => window.phoneRemote.launch(sent), entry)
      return settle()
    },
    /**
     * Lets slow gateways answer one request after another, each once the page has come to rest. The newest comes first:
     * what stands lower is usually asked for later, and then is there before what may push it down.
     */
    async answerStepwise() {
      while (gateways.answerNewest()) await settle()
    },
    hasAskedGateway: () => traffic.hasAskedGateway,
    /** Works in the web view on top. Nothing comes of it when there is none, or when it closes meanwhile. */
    async inPage<Result>(work: (page: Frame) => Promise<Result>) {
      const page = await phone.topNow()
      if (typeof page !== 'object') return undefined
      return work(page).catch(async (error: unknown) => {
        if ((await phone.topNow()) === page) throw error
        return undefined
      })
    },
    /** These give what has come up since they were last asked. */
    takeToasts: () => tab.evaluate(() => window.sweepWatch.takeToasts()),
    takeErrors: () => errors.splice(0),
    takeUnanswered: () => [...gateways.unanswered.splice(0), ...traffic.missing.splice(0)],
  }
}

type Gateways = ReturnType<typeof createSwitchedBackend>['gateways']
export type Visit = Awaited<ReturnType<typeof startVisit>>

/** Gives an entry a small phone and a backend of its own, so that no entry depends on the one before it. */
export async function visitEntry<Result>(
  { browser, folders }: { browser: Browser; folders: SiteFolders },
  entry: LauncherEntry,
  work: (visit: Visit) => Promise<Result>,
): Promise<Result> {
  const { backend, gateways } = createSwitchedBackend()
  const site = await serveBuiltSite(backend, folders)
  const context = await browser.newContext({ ...phoneSized, viewport: SMALL_SCREEN })
  try {
    return await work(await startVisit(await context.newPage(), site.url, entry, gateways))
  } finally {
    await context.close()
    site.close()
  }
}
