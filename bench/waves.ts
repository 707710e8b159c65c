// Counts that a busy machine does not change: requests of one kind are held until the page has nothing left to do,
// and are then let through together. Each such turn is a wave of scripts, or a round trip to the gateways.
import type { Page, Request, Route } from 'playwright-core'

const QUIET_MS = 400
const MOST_EMPTY_TURNS = 20
const PATIENCE_MS = 60_000

export const isScript = (request: Request) => /^file:.*\.js$/.test(request.url())
export const isQuestion = (request: Request) => request.resourceType() === 'fetch'

/** The first script of the panels under a record, or of a work component under an add form. */
const PANELS_ENTRY = /\/(record-panels|WorkMenu)-[^/]*\.js$/

/**
 * Tells of each script but those of a record's panels, which hold nothing up once `content` is there.
 * A script that the content itself asks for while it is drawn still counts.
 */
export async function onOwnScripts(page: Page, content: string, listener: () => void) {
  let isThere = false
  let havePanelsBegun = false
  page.on('console', (message) => (isThere ||= message.text() === content))
  page.on('request', (request) => {
    havePanelsBegun ||= PANELS_ENTRY.test(request.url())
    if (isScript(request) && !(isThere && havePanelsBegun)) listener()
  })
  await page.addInitScript((selector) => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector(selector)) return
      observer.disconnect()
      console.log(selector)
    })
    observer.observe(document, { childList: true, subtree: true })
  }, content)
}

/** Gives the function that waits until no request is under way but those that are `held`, and none follows. */
export function watchRest(page: Page, held: () => number = () => 0) {
  const open = new Set<Request>()
  let events = 0
  page.on('request', (request) => {
    // A video streams for as long as it plays.
    if (request.resourceType() !== 'media') open.add(request)
    events++
  })
  page.on('requestfinished', (request) => open.delete(request) && events++)
  page.on('requestfailed', (request) => open.delete(request) && events++)

  const idle = () => page.evaluate(() => new Promise((resolve) => requestIdleCallback(() => resolve(null))))
  return async function rest() {
    const deadline = Date.now() + PATIENCE_MS
    for (let before = -1; before !== events || open.size > held();) {
      if (Date.now() > deadline)
        throw new Error(
          `No rest, but ${[...open].map((request) => request.url()).join(', ') || 'new requests'}.`,
        )
      before = events
      await idle()
      await page.waitForTimeout(QUIET_MS)
      await idle()
    }
  }
}

/** How many requests each turn held, from opening `url` until `content` shows. */
export async function wavesUntil(page: Page, isHeld: typeof isScript, url: string, content: string) {
  const held: Route[] = []
  const rest = watchRest(page, () => held.length)
  await page.route('**/*', (route) => (isHeld(route.request()) ? void held.push(route) : route.fallback()))
  await page.goto(url, { waitUntil: 'commit' })

  const waves: number[] = []
  for (let emptyTurns = 0; emptyTurns < MOST_EMPTY_TURNS;) {
    await rest()
    if (await page.locator(content).count()) return waves
    if (held.length) waves.push(held.length)
    else emptyTurns++
    await Promise.all(held.splice(0).map((route) => route.fallback()))
  }
  throw new Error(`${url} never showed ${content}.`)
}
