// A journey is an end-to-end test that imports `test` from this file. It runs the built product on a new
// simulated phone, with a new backend. At the start, a user is signed in, and the home screen is open. A
// journey fails if there is an uncaught error in any page, or if a URL leads to no page.
import { createBackend, type Backend } from '@simulator/gateways/backend'
import { startBackendServer } from '@simulator/server/builtSite'
import { now, setClock } from '@simulator/world/clock'
import { setTimeout as pause } from 'node:timers/promises'
import type { Browser, Frame, Locator, Page } from 'playwright-core'
import { test as plainTest, expect, inject } from 'vitest'
import { launchBrowser, phoneSized, watchErrors, watchLostPages } from './browser'
import { keepEvidence } from './keepEvidence'
import { PATIENCE_MS, startPhone, type Phone } from './phone'

interface Journey {
  browser: Browser
  backend: Backend
  site: { url: string; port: number }
  /**
   * The URLs that have led to the not-found page. A journey that opens such a URL on purpose must remove the
   * URL from this list.
   */
  lostPages: string[]
  /** An empty tab with the size of a phone, for pages that are opened without the simulated phone. */
  tab: Page
  phone: Phone
  /**
   * Sets the current time of the backend and the browser, such as "2025-06-18 09:00:00". From then on, time
   * passes normally. Call this function before a page is opened.
   */
  startClockAt: (time: string) => Promise<void>
}

export const test = plainTest.extend<Journey>({
  browser: [
    async ({}, use) => {
      const browser = await launchBrowser()
      await use(browser)
      await browser.close()
    },
    { scope: 'worker' },
  ],
  backend: ({}, use) => use(createBackend()),
  site: async ({ backend }, use) => {
    const site = await startBackendServer(backend, inject('siteFolders'))
    await use(site)
    site.close()
  },
  lostPages: ({}, use) => use([]),
  // `site` is listed here so that the tab is closed before the site's server stops. Otherwise, a page could
  // send a request to a server that no longer exists.
  tab: async ({ browser, site: _site, lostPages, task }, use) => {
    const context = await browser.newContext(phoneSized)
    context.setDefaultTimeout(PATIENCE_MS)
    await context.tracing.start({ snapshots: true })
    const errors = watchErrors(context)
    const tab = await context.newPage()
    watchLostPages(tab, lostPages)
    await use(tab)
    const hasFailed = task.result?.state === 'fail' || errors.length || lostPages.length
    if (hasFailed) await keepEvidence(tab, task)
    await context.close()
    expect(errors, 'uncaught errors in the pages').toEqual([])
    expect(lostPages, 'addresses that led to no page').toEqual([])
  },
  phone: async ({ tab, site }, use) => use(await startPhone(tab, site.url)),
  startClockAt: async ({ tab }, use) => {
    await use((time) => {
      setClock(time)
      return tab.context().clock.setSystemTime(now().valueOf())
    })
    setClock()
  },
})

const shown = (page: Frame | Page, text: string | RegExp, exact = false) =>
  page.getByText(text, { exact }).filter({ visible: true })

/** Waits until this text is visible. */
export const see = (page: Frame | Page, text: string | RegExp) => shown(page, text).first().waitFor()

/** Waits until this text is no longer visible. */
export const seeNo = (page: Frame | Page, text: string | RegExp) =>
  shown(page, text).first().waitFor({ state: 'hidden' })

/**
 * Taps the element with exactly this text or label. If there are several, the last one is tapped, because it
 * is on top.
 */
export const tap = (page: Frame | Page, text: string) =>
  shown(page, text, true)
    .or(page.getByLabel(text, { exact: true }).filter({ visible: true }))
    .last()
    .click()

const TAP_MS = 20
const BETWEEN_TAPS_MS = 150

/**
 * Taps twice with a finger at the same position, as fast as an impatient user. The browser receives the times
 * at which the taps were made, so they count as a double tap even if a busy machine handles them late.
 */
export async function tapTwice(target: Locator) {
  await target.click({ trial: true })
  const { x, y, width, height } = (await target.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 }
  const page = target.page()
  const finger = await page.context().newCDPSession(page)
  const touchPoints = [{ x: x + width / 2, y: y + height / 2 }]
  async function tapAt(ms: number) {
    await finger.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints, timestamp: ms / 1000 })
    const timestamp = (ms + TAP_MS) / 1000
    await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
  const start = Date.now()
  await tapAt(start)
  await pause(BETWEEN_TAPS_MS)
  await tapAt(start + BETWEEN_TAPS_MS)
}

/**
 * Taps twice, with events that are created inside the page. Use this function instead of `tapTwice` if the
 * first tap opens another screen of the native app. The simulated app changes screens immediately, so the
 * second tap of `tapTwice` could hit the new screen.
 */
export async function tapTwiceInPage(target: Locator) {
  await target.click({ trial: true })
  await target.evaluate(async (element, betweenTaps) => {
    const { x, y, width, height } = element.getBoundingClientRect()
    const spot = { clientX: x + width / 2, clientY: y + height / 2 }
    const start = performance.now()

    function tapSpot(timeStamp: number) {
      const target = document.elementFromPoint(spot.clientX, spot.clientY)
      if (!target) return
      const send = (to: Element | null, event: Event) =>
        to?.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: timeStamp }))
      const touches = [new Touch({ identifier: 1, target, ...spot })]
      send(target, new TouchEvent('touchstart', { touches, bubbles: true }))
      send(target, new TouchEvent('touchend', { changedTouches: touches, bubbles: true }))
      for (const type of ['mousedown', 'mouseup', 'click'])
        send(
          document.elementFromPoint(spot.clientX, spot.clientY),
          new MouseEvent(type, { ...spot, bubbles: true, cancelable: true }),
        )
    }
    tapSpot(start)
    await new Promise((resolve) => setTimeout(resolve, betweenTaps))
    tapSpot(start + betweenTaps)
  }, BETWEEN_TAPS_MS)
}
