// Counts the steps in which a page loads. To do this, requests of one kind are held back until the page has
// nothing else to do, and are then sent together. Each time this happens counts as one step.
// A step that loads scripts is called a wave. A step that sends requests to the gateways is called a round
// trip. Unlike times, the counts are the same on a busy machine.
import type { Page, Request, Route } from 'playwright-core'

const QUIET_MS = 400
const MOST_EMPTY_TURNS = 20
const PATIENCE_MS = 60_000

export const isScript = (request: Request) => /^file:.*\.js$/.test(request.url())
/** Returns true for a request to a gateway. */
export const isQuestion = (request: Request) => request.resourceType() === 'fetch'

/**
 * Matches the script that is loaded first for the panels below a record, or for a list (for example of
 * reports) below a form.
 */
const PANELS_ENTRY = /\/(record-panels|WorkMenu)-[^/]*\.js$/

/**
 * Calls `listener` for every script that the page needs for its content. Scripts for the panels below a
 * record are left out if they are loaded after `content` has appeared.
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

/**
 * Returns a function that waits until the page is idle: all requests have ended, except those that are held
 * back, and no new ones are sent.
 */
export function watchRest(page: Page, held: () => number = () => 0) {
  const open = new Set<Request>()
  let events = 0
  page.on('request', (request) => {
    // The request for a video does not end while the video is playing.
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

/**
 * Opens `url` and waits until `content` is displayed. Returns the number of requests that were held back in
 * each step.
 */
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
