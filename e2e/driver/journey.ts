// A journey is a test in e2e/ that takes `test` from here. Each gets a phone of its own, signed in and at home,
// with a fresh backend and the built product behind it. An uncaught error in any page fails it, and so
// does an address for which there is no page.
import { createBackend, type Backend } from '@simulator/gateways/backend'
import { serveBuiltSite } from '@simulator/server/builtSite'
import { now, setClock } from '@simulator/world/clock'
import { setTimeout as pause } from 'node:timers/promises'
import type { Browser, Frame, Locator, Page } from 'playwright-core'
import { test as plainTest, expect, inject } from 'vitest'
import { launchBrowser, phoneSized, watchErrors, watchLostPages } from './browser'
import { PATIENCE_MS, startPhone, type Phone } from './phone'

interface Journey {
  browser: Browser
  backend: Backend
  site: { url: string; port: number }
  /** The addresses that led to the not-found page. A journey that goes there on purpose takes them out. */
  lostPages: string[]
  /** An empty phone-sized tab, for a page that is opened without the phone. */
  tab: Page
  phone: Phone
  /** Sets the time, "2025-06-18 09:00:00", for backend and browser; it runs on. Call it before a page opens. */
  fixClock: (time: string) => Promise<void>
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
    const site = await serveBuiltSite(backend, inject('siteFolders'))
    await use(site)
    site.close()
  },
  lostPages: ({}, use) => use([]),
  // It names the site so that it closes first: pages must not outlive their server.
  tab: async ({ browser, site: _site, lostPages }, use) => {
    const context = await browser.newContext(phoneSized)
    context.setDefaultTimeout(PATIENCE_MS)
    const errors = watchErrors(context)
    const tab = await context.newPage()
    watchLostPages(tab, lostPages)
    await use(tab)
    await context.close()
    expect(errors, 'uncaught errors in the pages').toEqual([])
    expect(lostPages, 'addresses that led to no page').toEqual([])
  },
  phone: async ({ tab, site }, use) => use(await startPhone(tab, site.url)),
  fixClock: async ({ tab }, use) => {
    await use((time) => {
      setClock(time)
      return tab.context().clock.setSystemTime(now().valueOf())
    })
    setClock()
  },
})

const shown = (page: Frame | Page, text: string | RegExp, exact = false) =>
  page.getByText(text, { exact }).filter({ visible: true })

export const see = (page: Frame | Page, text: string | RegExp) => shown(page, text).first().waitFor()

export const seeNo = (page: Frame | Page, text: string | RegExp) =>
  shown(page, text).first().waitFor({ state: 'hidden' })

/** Taps what has exactly this text or label; of several, the last, which lies on top. */
export const tap = (page: Frame | Page, text: string) =>
  shown(page, text, true)
    .or(page.getByLabel(text, { exact: true }).filter({ visible: true }))
    .last()
    .click()

const TAP_MS = 20
const BETWEEN_TAPS_MS = 150

/**
 * Two taps of a finger on one spot, as quick as those of an impatient user. Like those of a finger they keep the times at
 * which they were made, however late a busy machine hands them over.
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
 * The same, where the first tap asks the shell for another screen. The simulated shell changes screens at once: a
 * second tap of the finger could hit the next screen, or come late on a busy machine.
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
