import { pageUrl } from './buildPages'
import type { Device } from './device'
import { takeTurns, type Figure } from './figures'

export const SLOWDOWN = 4
export const listUrl = (menuId: string) =>
  pageUrl('quorixMobile', `/nativeload/application/list/index/${menuId}`)

declare global {
  /** Milliseconds from the navigation to the end of the frame that shows the content. */
  var contentTime: Promise<number>
}

/** Runs in the page, before its own scripts. */
function watchFor(selector: string) {
  window.contentTime = new Promise((resolve) => {
    const observer = new MutationObserver(() => {
      if (!document.querySelector(selector)) return
      observer.disconnect()
      requestAnimationFrame(() => {
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => resolve(performance.now())
        port2.postMessage(null)
      })
    })
    observer.observe(document, { childList: true, subtree: true })
  })
}

export async function measureStarts(device: Device, rounds: number): Promise<Figure[]> {
  const time = (url: string, content: string) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.addInitScript(watchFor, content)
      await page.goto(url)
      return page.evaluate(() => window.contentTime)
    })

  const { listFrame, list, emptyPage, signIn, bareApp } = await takeTurns(rounds, {
    listFrame: time(listUrl('menu-customer'), '.record-list'),
    list: time(listUrl('menu-customer'), '.record-card'),
    emptyPage: time(pageUrl('quorixMobile', '/404'), '.page-404'),
    signIn: time(pageUrl('main'), 'input[type=password]'),
    bareApp: time(pageUrl('bare'), 'input[type=password]'),
  })
  return [
    { name: 'First frame of a list / empty page', ours: listFrame, against: emptyPage, goal: 1.5 },
    { name: 'First records of a list / empty page', ours: list, against: emptyPage, goal: 1.5 },
    { name: 'Sign-in screen / bare app', ours: signIn, against: bareApp, goal: 1.1 },
  ]
}
